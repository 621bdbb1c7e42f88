import { StyleSheet } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';
import type { ChannelCategory } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

type InterestCardProps = Pick<ChannelCategory, 'name' | 'icon'> & {
  chosen: boolean;
  onPress: () => void;
};

export function InterestCard({ name, icon, chosen, onPress }: InterestCardProps) {
  const colors = useColors();
  return (
    <Touchable
      role="checkbox"
      aria-checked={chosen}
      accessibilityLabel={name}
      onPress={onPress}
      {...spaceKeyProps(onPress)}
      style={[
        styles.card,
        {
          backgroundColor: colors.bg_container,
          borderColor: chosen ? colors.brand_color_5 : colors.bg_container,
        },
      ]}
    >
      {!!icon && <ThemedText style={styles.icon}>{icon}</ThemedText>}
      <ThemedText numberOfLines={1} style={styles.name}>
        {name}
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '31%',
    height: 82,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderWidth: 2,
    borderRadius: 16,
    // Moves the browser's focus outline inside, so that it doesn't cover a selected card's border.
    outlineOffset: -6,
  },
  icon: { fontSize: 20, lineHeight: 28 },
  name: { ...FontWeights.medium, fontSize: 15, lineHeight: 22 },
});
