export interface FeatureFlagsAnswer {
  /** From a flag's key to its variant. */
  flags: Record<string, string>;
  server_time: number;
}
