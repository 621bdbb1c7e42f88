import { useState, type ComponentProps } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { BRAND_NAME } from '@/brand';
import MaterialIcons from '@/platform/material-icons';
import { IconSymbol } from '@/ui/IconSymbol';
import { PermissionDialog } from '@/ui/PermissionDialog';
import { ThemedText } from '@/ui/ThemedText';

import { useImageViewer } from './ImageViewerProvider';
import { useImageDownload } from './use-image-download';
import { getImageUrl } from './viewer-image';

/**
 * The current image's caption, with buttons to download the image or to find it in the original
 * article.
 */
export function DescViewer() {
  const { images, currentIndex, handleLocateImage, onClose } = useImageViewer();
  const { downloading, asking, download, consent, refuse } = useImageDownload();
  const [expanded, setExpanded] = useState(true);

  const image = images[currentIndex];
  const locate = image?.position ? handleLocateImage : undefined;
  if (!image || (!image.caption && !locate)) return null;
  const url = getImageUrl(image);

  return (
    <View style={styles.panel}>
      <View style={styles.buttons}>
        {locate && (
          <PillButton
            icon="near-me"
            label="在原文中查看图片"
            onPress={() => {
              onClose();
              locate({ url, entry_id: image.entry_id, position: image.position });
            }}
          />
        )}
        <PillButton
          icon="file-download"
          label={downloading ? '下载中' : '下载'}
          disabled={downloading}
          onPress={() => download(url)}
        />
      </View>
      {!!image.caption &&
        (expanded ? (
          <Pressable
            accessibilityHint="收起"
            onPress={() => setExpanded(false)}
            style={styles.caption}
          >
            <ThemedText style={styles.captionText}>{image.caption}</ThemedText>
          </Pressable>
        ) : (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="展开说明"
            hitSlop={8}
            onPress={() => setExpanded(true)}
            style={styles.expand}
          >
            <IconSymbol name="chevron.up" size={20} color="#FFFFFF" />
          </Pressable>
        ))}
      <PermissionDialog
        visible={asking}
        title="申请相册权限"
        message={`${BRAND_NAME}需要访问您的相册权限，用于保存图片到相册。我们承诺不会在未经您同意的情况下使用此权限。`}
        onConfirm={consent}
        onCancel={refuse}
      />
    </View>
  );
}

type PillButtonProps = {
  icon: ComponentProps<typeof MaterialIcons>['name'];
  label: string;
  disabled?: boolean;
  onPress: () => void;
};

function PillButton({ icon, label, disabled = false, onPress }: PillButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={8}
      onPress={onPress}
      style={[styles.pill, disabled && styles.disabled]}
    >
      <MaterialIcons name={icon} size={12} color="#FFFFFF" />
      <ThemedText style={styles.pillLabel}>{label}</ThemedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 160,
    alignItems: 'center',
    paddingHorizontal: 24,
    pointerEvents: 'box-none',
  },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 12,
    width: '100%',
    marginBottom: 12,
    pointerEvents: 'box-none',
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 47,
    backgroundColor: 'rgba(75, 75, 75, 0.75)',
    opacity: 0.9,
    boxShadow: '0 1px 4px rgba(0, 0, 0, 0.25)',
  },
  disabled: { opacity: 0.6 },
  pillLabel: {
    color: '#FFFFFF',
    fontSize: 12,
    fontWeight: '400',
    lineHeight: 12,
    letterSpacing: 1,
  },
  caption: {
    width: '100%',
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 8,
    backgroundColor: 'rgba(75, 75, 75, 0.85)',
  },
  captionText: {
    color: '#FFFFFF',
    fontSize: 14,
    fontWeight: '400',
    lineHeight: 22,
    textAlign: 'center',
  },
  expand: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: 'rgba(75, 75, 75, 0.85)',
  },
});
