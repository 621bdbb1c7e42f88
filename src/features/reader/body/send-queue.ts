import type { BodyCommand } from './protocol';

/** Creates a queue that holds commands until the page can receive them, and keeps their order. */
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
    /** For a page that is ready, but whose `onLoadEnd` never fires. */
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
