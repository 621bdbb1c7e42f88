/** What the server keeps for one reader: an account, or a device that nobody has logged in on. */
export interface Reader {
  /** The account's uid, or the device's id. */
  id: string;
  introduction: string;
  settings: { is_slide_reader: boolean; is_translated: boolean };
  /** The value of each milestone by its type. */
  milestones: Map<number, string>;
}

export const createReader = (id: string): Reader => ({
  id,
  introduction: '',
  settings: { is_slide_reader: false, is_translated: true },
  milestones: new Map(),
});
