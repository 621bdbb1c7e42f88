export enum UpdateType {
  None = 0,
  /** The update is offered until the user skips this version. */
  Optional = 1,
  OptionalEveryTime = 2,
  Force = 3,
}

export interface AppVersionInfo {
  version: string;
  update_type?: UpdateType;
  download_url?: string;
  title?: string;
  description?: string;
}

export interface AppVersionRequest {
  /** 2: Android. */
  os_type: number;
}

export interface AppVersionResponse {
  app_version?: AppVersionInfo;
}
