export interface BindDeviceRequest {
  /** The push service's registration id. */
  reg_id: string;
}
