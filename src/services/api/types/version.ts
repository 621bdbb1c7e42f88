export enum UpdateType {
  None = 0,
  /** Asked until the reader skips the version. */
  Optional = 1,
  OptionalEveryTime = 2,
  Force = 3,
}

export interface AppVersionInfo {
  version: string;
  update_type: UpdateType;
  download_url?: string;
  title?: string;
  description?: string;
}

export interface AppVersionRequest {
  /** 2 is Android. */
  os_type: number;
}

export interface AppVersionAnswer {
  app_version?: AppVersionInfo;
}
