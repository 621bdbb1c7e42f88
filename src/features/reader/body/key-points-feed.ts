import { streamKeyPoints } from '@/services/api/ai-streams';
import type { AiStreamRequest } from '@/services/api/types/ai-content';

import { createLineBreakDecoder } from './line-breaks';
import type { PaneFeed, SendCommand, StreamState } from './pane-feed';

/**
 * Streams an article's key points to its page. Calls `onSettled` when the stream has ended, unless
 * no text has arrived. Then `start` can request the key points again.
 */
export function createKeyPointsFeed(
  request: AiStreamRequest,
  send: SendCommand,
  onSettled: () => void,
): PaneFeed {
  let state: StreamState = 'idle';
  let text = '';
  let stop = () => {};

  const sendText = (delta: string, replace = false) =>
    send({
      type: 'patch_keypoints',
      delta,
      complete: state === 'done' || state === 'broken',
      ...(replace && { replace }),
      ...(state === 'broken' && { failed: true }),
    });

  function run() {
    state = 'running';
    text = '';
    sendText('', true);
    const lineBreaks = createLineBreakDecoder();
    let failed = false;
    stop = streamKeyPoints(request, {
      onError() {
        failed = true;
      },
      onChunk(piece, done) {
        const delta = lineBreaks.decode(piece, done);
        text += delta;
        if (done) state = failed ? 'broken' : 'done';
        if (delta || done) sendText(delta);
        if (!done) return;
        if (text) onSettled();
        else state = 'idle';
      },
    });
  }

  return {
    start() {
      if (state === 'idle') run();
    },
    retry() {
      if (state === 'idle' || state === 'broken') run();
    },
    resend() {
      if (text) sendText(text, true);
    },
    stop: () => stop(),
  };
}
