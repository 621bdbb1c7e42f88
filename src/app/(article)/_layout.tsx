import { GroupStack, singularScreenId } from '@/shell/GroupStack';

export default function ArticleLayout() {
  return (
    <GroupStack wide once={['article-summary', 'original-web']}>
      <GroupStack.Screen
        name="article-detail"
        dangerouslySingular={singularScreenId((name, { entryId }) =>
          entryId ? `${name}:${entryId}` : undefined,
        )}
      />
    </GroupStack>
  );
}
