import { useEffect, useState } from 'react';

import { parseSearchStatus } from '@/services/api/search';

import { LinkDetection, IDLE_STATE } from './link-detection';
import { RssParserModal } from './RssParserModal';

/**
 * Adds channels for links that the user searches for. The screen calls `pollingSearchStatus` before
 * it searches for a text, and renders the element `RssParserModal` once.
 */
export function useRssParser(keywords: string, onChangeTab: () => void) {
  const [state, setState] = useState(IDLE_STATE);
  const [detection] = useState(() => new LinkDetection(parseSearchStatus, setState));

  useEffect(() => detection.onKeywordChange(keywords), [detection, keywords]);
  useEffect(() => () => detection.stop(), [detection]);

  const { outcome: parseOutcome, status, type } = state;
  const modalVisible = status >= 0;
  return {
    pollingSearchStatus: (text = keywords) => detection.start(text, onChangeTab),
    modalVisible,
    parseOutcome,
    RssParserModal: (
      <RssParserModal
        visible={modalVisible}
        status={status}
        type={type}
        onCancel={() => detection.cancel()}
      />
    ),
  };
}
