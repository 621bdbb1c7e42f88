/*
 * Shows the name of the article's first channel in white, and renders nothing when there is no
 * channel or its name is empty.
 */
import { ThemedText } from '@/ui/ThemedText';

import type { ArticleDataInfo } from './article-data';
import type { TrackAction } from './use-article-events';

export interface InfoSubscribeProps {
  dataInfo: ArticleDataInfo;
  onTrackAction?: TrackAction;
}

/** The row of the article's channel. */
export function InfoSubscribe({ dataInfo: { channels } }: InfoSubscribeProps) {
  const name = channels[0]?.name;
  return name ? <ThemedText style={{ color: '#ffffff' }}>{name}</ThemedText> : null;
}
