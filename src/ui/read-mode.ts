/** How entries were marked read; sent as `read_mode` with every read report. */
export enum ReadMode {
  Exposure = 1,
  Manual = 2,
  BatchAbove = 3,
  BatchBelow = 4,
}
