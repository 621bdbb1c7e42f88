/**
 * What the root needs of features that are still to come. Each stands at its final place and under
 * its final name, and does nothing; whoever builds the feature imports the real one instead.
 */

export const DebugEntryBall = () => null;
