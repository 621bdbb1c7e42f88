/** Only needed in browsers: native links handle the Enter key themselves. */
export {};
