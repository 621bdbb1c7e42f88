import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { useSavedArticles } from '@/services/query/favorites';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface SavedCountProps {
  query: Pick<ReturnType<typeof useSavedArticles>, 'data'>;
  children: (total: number) => ReactNode;
}

/** The number of saved articles, for the top of their list. Hidden until the list has loaded. */
export function SavedCount({ query, children }: SavedCountProps) {
  const colors = useColors();
  const [firstPage] = query.data?.pages ?? [];
  if (!firstPage) return null;
  return (
    <View style={[styles.bar, { backgroundColor: colors.bg_container }]}>
      <ThemedText style={styles.text}>{children(firstPage.total)}</ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    marginHorizontal: 16,
    marginBottom: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 10,
  },
  text: { fontSize: 14, lineHeight: 20 },
});
