import { useState } from 'react';

function createRequestTracker() {
  let newest = 0;
  return {
    /**
     * Call it when a request starts. Returns a function that tells whether that request is still
     * the newest.
     */
    begin: () => {
      const request = ++newest;
      return () => request === newest;
    },
    /** Marks all pending requests as outdated. */
    drop: () => {
      newest += 1;
    },
  };
}

/** Detects responses to outdated requests, so that they can be ignored. */
export function useLatestRequest() {
  return useState(createRequestTracker)[0];
}
