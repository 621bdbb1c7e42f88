import type { BodyCommand } from './protocol';

/** Holds the commands to the page until it can take them, then delivers them in their order. */
export function createSendQueue(deliver: (command: BodyCommand) => void) {
  let runtimeReady = false;
  let loadEnded = false;
  let open = false;
  let waiting: BodyCommand[] = [];

  function flush() {
    open = true;
    const commands = waiting;
    waiting = [];
    commands.forEach(deliver);
  }

  function openIfPossible() {
    if (!open && runtimeReady && loadEnded) flush();
  }

  return {
    markRuntimeReady() {
      runtimeReady = true;
      openIfPossible();
    },
    markLoadEnd() {
      loadEnded = true;
      openIfPossible();
    },
    /** For a page that runs but whose end of loading was never reported. */
    forceOpen() {
      if (!open && runtimeReady) flush();
    },
    send(command: BodyCommand) {
      if (open) deliver(command);
      else waiting.push(command);
    },
    isOpen: () => open,
    pendingCount: () => waiting.length,
  };
}
