import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';

export function SelectionMark({ isSelected, size = 22 }: { isSelected: boolean; size?: number }) {
  const colors = useColors();
  const accent = useAccent();
  return (
    <IconSymbol
      name={isSelected ? 'checkmark.circle.fill' : 'circle'}
      size={size}
      color={isSelected ? colors[accent] : colors.text_disable}
    />
  );
}
