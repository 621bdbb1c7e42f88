import { GroupStack } from '@/shell/GroupStack';

export default function ArticleLayout() {
  return (
    <GroupStack>
      <GroupStack.Screen
        name="article-detail"
        getId={({ params }) => (params?.entryId ? `article-detail:${params.entryId}` : undefined)}
      />
    </GroupStack>
  );
}
