import { streamKeyPoints } from '@/services/api/ai-streams';
import type { AiStreamRequest } from '@/services/api/types/ai-content';

import { createLineBreakReader } from './line-breaks';
import type { PaneFeed, SendCommand } from './pane-feed';

/** `onSettled` is called when the whole text is there. Key points that end without any can be asked for again. */
export function createKeyPointsFeed(
  request: AiStreamRequest,
  send: SendCommand,
  onSettled: () => void,
): PaneFeed {
  let started = false;
  let text = '';
  let complete = false;
  let stop = () => {};

  return {
    start() {
      if (started) return;
      started = true;
      const lineBreaks = createLineBreakReader();
      let failed = false;
      // An earlier try may have left its message in the pane.
      send({ type: 'patch_keypoints', delta: '', complete: false, replace: true });
      stop = streamKeyPoints(request, {
        onError() {
          failed = true;
        },
        onChunk(piece, done) {
          const delta = lineBreaks.take(piece, done);
          text += delta;
          if (delta || done) {
            send({ type: 'patch_keypoints', delta, complete: done, ...(failed && { failed }) });
          }
          if (!done) return;
          complete = text !== '';
          if (complete) onSettled();
          else started = false;
        },
      });
    },
    resend() {
      if (text) send({ type: 'patch_keypoints', delta: text, complete, replace: true });
    },
    stop: () => stop(),
  };
}
