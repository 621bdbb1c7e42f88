export interface FeatureFlagsResponse {
  /** Maps the key of each flag to its variant. */
  flags: Record<string, string>;
  server_time: number;
}
