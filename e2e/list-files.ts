import { readdirSync } from 'node:fs';

/** The paths of all files and subfolders, relative to the folder, with "/" on every platform. */
export const listFiles = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((file) =>
    file.replaceAll('\\', '/'),
  );
