import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { ContentDisplayMode } from '@/services/api/types/articles';
import { EntryType } from '@/services/api/types/enums';
import { PREPRINT_SITE } from '@/settings';
import { hexToRgba } from '@/ui/format/color';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import type { ArticleDataInfo } from './article-data';
import { ArticleHeader } from './ArticleHeader';
import { OriginCard } from './OriginCard';
import type { TrackAction } from './use-article-events';

export interface ShortDocCardProps {
  dataInfo: ArticleDataInfo;
  /** Rendered below the card. */
  extra?: ReactNode;
  handleOpenWeb: () => void;
  canOpenOrigin?: boolean;
  readLabel?: string;
  onTrackAction?: TrackAction;
  renderBottom?: () => ReactNode;
}

/** Shown instead of AI-generated content if an article is too short. Links to the original. */
export function ShortDocCard({
  dataInfo,
  extra,
  handleOpenWeb,
  canOpenOrigin = false,
  readLabel = '阅读原文',
  onTrackAction,
  renderBottom,
}: ShortDocCardProps) {
  const colors = useColors();
  const { organizations, root_path: root = '', content_display_mode: mode } = dataInfo;
  const coverColor = dataInfo.themeColor.low_lightness_rgb;
  return (
    <View>
      <ArticleHeader
        imageUrl={dataInfo.surface_img ?? ''}
        dataInfo={dataInfo}
        showOrganizations={Boolean(organizations) && !root.includes(`rss.${PREPRINT_SITE}`)}
      />
      {/* This View has `pointerEvents: 'none'`, so that the gradient doesn't block touches. */}
      <View style={styles.topFade}>
        <LinearGradient
          colors={[
            hexToRgba(coverColor) ?? colors.brand_color_5,
            hexToRgba(coverColor, 0) ?? 'transparent',
          ]}
          style={StyleSheet.absoluteFill}
        />
      </View>
      <ThemedView style={styles.content}>
        <OriginCard
          title={dataInfo.title ?? ''}
          source={dataInfo.infoSources[0]?.info_source_name ?? ''}
          pubTime={dataInfo.pub_time}
          surfaceImg={dataInfo.surface_img}
          noticeText={
            mode === undefined || mode === ContentDisplayMode.Default
              ? '本文内容较短，建议直接阅读原文'
              : '此内容由潮芯使用风格改写功能（内测中）生成'
          }
          canOpen={canOpenOrigin}
          label={readLabel}
          onPress={() => {
            onTrackAction?.('read_original_clicked');
            handleOpenWeb();
          }}
        />
        {dataInfo.entryType === EntryType.Pdf && (
          <View style={styles.pdf}>
            <IconSymbol name="doc.richtext.fill" size={40} color={colors.icon_pdf_color} />
            <ThemedText tone="text_third" style={styles.pdfText}>
              PDF 文档内容，建议在 App 中查看
            </ThemedText>
          </View>
        )}
        <View style={styles.extra}>{extra}</View>
        {renderBottom?.()}
      </ThemedView>
    </View>
  );
}

const styles = StyleSheet.create({
  topFade: { position: 'absolute', top: 0, left: 0, right: 0, height: 56, pointerEvents: 'none' },
  content: {
    marginTop: -16,
    paddingTop: 16,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
  },
  extra: { paddingHorizontal: 16 },
  pdf: { alignItems: 'center', gap: 8, padding: 24 },
  pdfText: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
