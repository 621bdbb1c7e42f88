/** A phone's own links hear the keyboard by themselves. */
export {};
