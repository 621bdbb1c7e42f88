import { useState } from 'react';

function newestOnly() {
  let newest = 0;
  return {
    /** Begins a request; the answer tells whether it is still the newest. */
    begin: () => {
      const request = ++newest;
      return () => request === newest;
    },
    /** What is on its way is nobody's any more. */
    drop: () => {
      newest += 1;
    },
  };
}

/** Tells the answer to the newest of several requests from those that come too late. */
export function useNewest() {
  return useState(newestOnly)[0];
}
