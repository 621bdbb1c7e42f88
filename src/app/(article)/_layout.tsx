import { GroupStack, openOnce } from '@/shell/GroupStack';

export default function ArticleLayout() {
  return (
    <GroupStack wide once={['article-summary', 'original-web']}>
      <GroupStack.Screen
        name="article-detail"
        dangerouslySingular={openOnce((name, { entryId }) =>
          entryId ? `${name}:${entryId}` : undefined,
        )}
      />
    </GroupStack>
  );
}
