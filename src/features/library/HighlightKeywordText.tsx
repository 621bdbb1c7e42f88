import type { ColorValue } from 'react-native';

import { HighlightText, type HighlightTextProps } from '@/components/search/HighlightText';

interface HighlightKeywordTextProps extends HighlightTextProps {
  color: ColorValue;
}

export const HighlightKeywordText = ({ color, style, ...rest }: HighlightKeywordTextProps) => (
  <HighlightText {...rest} style={[style, { color }]} />
);
