import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';

export function SelectionMark({ isSelected, size = 22 }: { isSelected: boolean; size?: number }) {
  const colors = useColors();
  return (
    <IconSymbol
      name={isSelected ? 'checkmark.circle.fill' : 'circle'}
      size={size}
      color={isSelected ? colors.brand_color_6 : colors.text_disable}
    />
  );
}
