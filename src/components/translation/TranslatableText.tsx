import { useRef } from 'react';
import { type StyleProp, type TextStyle, View } from 'react-native';

import { useReadingPreferences } from '@/shell/reading-preferences/use-reading-preferences';
import type { ColorToken } from '@/ui/colors';
import { measureElement } from '@/ui/measure-element';
import { FixedScheme, useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { usePopover } from '@/ui/use-popover';

import { shownTitle } from './shown-title';
import { TranslatedTag } from './TranslatedTag';
import { TranslatePopover } from './TranslatePopover';

interface TitleProps {
  originalTitle: string;
  originalAbstract?: string;
  tone?: ColorToken;
  textStyle?: StyleProp<TextStyle>;
  numberOfLines?: number;
}

interface TranslatableTextProps extends TitleProps {
  translatedTitle?: string;
  sourceLanguage?: string;
}

/**
 * A title, translated if the user prefers that. A translation has a tag that opens the original.
 */
export function TranslatableText({
  translatedTitle,
  sourceLanguage,
  ...props
}: TranslatableTextProps) {
  const { preferences } = useReadingPreferences();
  const titles = {
    title: props.originalTitle,
    translated_title: translatedTitle,
    source_language: sourceLanguage,
  };
  return <TaggedTitle {...props} {...shownTitle(titles, preferences.preferTranslatedTitle)} />;
}

interface TaggedTitleProps extends TitleProps {
  title: string;
  /** The original language of a translated title. Without it, the title has no tag. */
  translatedFrom?: string;
  /** The title is on a dark image, so its tag uses the dark theme. */
  onCover?: boolean;
  role?: 'heading';
}

/** Like `TranslatableText`, but shows the given title, whatever language the user prefers. */
export function TaggedTitle({
  title,
  translatedFrom,
  originalTitle,
  originalAbstract,
  tone,
  textStyle,
  numberOfLines,
  onCover = false,
  role,
}: TaggedTitleProps) {
  const block = useRef<View>(null);
  const { anchor, isOpen, open, close } = usePopover<{ top: number; bottom: number }>();
  const isTranslated = translatedFrom !== undefined;
  const { colorScheme } = useTheme();

  const showOriginal = () =>
    measureElement(block.current, (_x, y, _width, height) => open({ top: y, bottom: y + height }));

  return (
    <View ref={block} collapsable={false}>
      <ThemedText role={role} numberOfLines={numberOfLines} tone={tone} style={textStyle}>
        {isTranslated && (
          <FixedScheme scheme={onCover ? 'dark' : colorScheme}>
            <TranslatedTag language={translatedFrom} onPress={showOriginal} />
          </FixedScheme>
        )}
        {isTranslated && ' '}
        {title}
      </ThemedText>
      {anchor && (
        <TranslatePopover
          visible={isOpen}
          originalTitle={originalTitle}
          originalAbstract={originalAbstract}
          anchorTop={anchor.top}
          anchorBottom={anchor.bottom}
          onClose={close}
        />
      )}
    </View>
  );
}
