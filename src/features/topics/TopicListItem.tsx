import { memo } from 'react';

import { TopicCard } from '@/components/topics/TopicCard';

import { formatTopicDetails, type TopicRow } from './topic-rows';

interface TopicListItemProps {
  item: TopicRow;
  onPress: (item: TopicRow) => void;
}

export const TopicListItem = memo(function TopicListItem({ item, onPress }: TopicListItemProps) {
  return (
    <TopicCard
      topicId={item.id}
      title={item.title}
      hook={item.description}
      facts={() => formatTopicDetails(item)}
      coverUrl={item.coverUrl}
      onPress={() => onPress(item)}
    />
  );
});
