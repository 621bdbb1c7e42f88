import { ORIGIN } from '../origin';
import { Accounts } from './accounts';
import { Logins } from './logins';
import { createReader, type Reader } from './reader';

const build = (seed: string, now: () => number) => ({
  accounts: new Accounts(),
  logins: new Logins(now()),
  readers: new Map<string, Reader>(),
  /** Pictures that the app has sent, by file name. */
  uploads: new Map<string, { type: string; bytes: Uint8Array<ArrayBuffer> }>(),
});

/** All that one server knows. `reset` gives it back as it began. */
export function createWorld(seed: string, now: () => number) {
  return {
    ...build(seed, now),
    now,
    seconds: () => Math.floor(now() / 1000),
    reset() {
      Object.assign(this, build(seed, now));
    },
    /** Keeps a picture and gives its address. */
    keepUpload(type: string, bytes: Uint8Array<ArrayBuffer>): string {
      const name = `${this.uploads.size + 1}-${bytes.length}`;
      this.uploads.set(name, { type, bytes });
      return `${ORIGIN}/uploads/${name}`;
    },
    reader(id: string): Reader {
      const reader = this.readers.get(id) ?? createReader(id);
      this.readers.set(id, reader);
      return reader;
    },
  };
}

export type World = ReturnType<typeof createWorld>;
