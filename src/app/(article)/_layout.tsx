import { GroupStack } from '@/shell/GroupStack';

export default function ArticleLayout() {
  return (
    <GroupStack>
      <GroupStack.Screen
        name="article-detail"
        dangerouslySingular={(name, { entryId }) => (entryId ? `${name}:${entryId}` : undefined)}
      />
    </GroupStack>
  );
}
