// Components of the UI kit on one page, for developers and browser tests. Not part of the product.
import { useRouter, type Href } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { STAND_IN_SERVER } from '@/settings';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { Button } from '@/ui/Button';
import { FallbackImage } from '@/ui/FallbackImage';
import { IconSymbol } from '@/ui/IconSymbol';
import { ImageViewerOverlay } from '@/ui/image-viewer/ImageViewerOverlay';
import { ImageStack } from '@/ui/ImageStack';
import { LimitedTextInput } from '@/ui/LimitedTextInput';
import { PermissionDialog } from '@/ui/PermissionDialog';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { SheetFlatList, SheetScrollView, SheetTextInput } from '@/ui/sheet-parts';
import { TextInlineBox } from '@/ui/TextInlineBox';
import { useColors, useTheme } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';
import { toast } from '@/ui/toast';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import { Section } from './ui';

const picture = (path: string) => `${STAND_IN_SERVER}/pictures/${path}.jpg`;
const COVERS = ['ai-1', 'sea-2', 'city-3', 'food-4', 'space-5', 'art-6', 'car-7'].map((name) =>
  picture(`cover/${name}`),
);
const AVATARS = ['c1', 'c2', 'c3', 'c4'].map((name) => picture(`avatar/${name}`));
const VIEWER_IMAGES = [
  { img_url: '', url: '' },
  { img_url: COVERS[0], caption: '图 1：退潮后的滩涂，留下一道道细密的水纹。', position: 3 },
  { url: COVERS[1], caption: '图 2：灯塔' },
  ...COVERS.slice(2).map((url) => ({ url })),
];

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

export default function KitPage() {
  const { colorScheme, setThemeMode } = useTheme();
  return (
    <ThemedView style={styles.screen}>
      <ScreenHeader
        title="组件"
        onBack={() => toast.text('返回')}
        rightElement={
          <Pressable
            accessibilityRole="button"
            onPress={() => setThemeMode(colorScheme === 'dark' ? 'light' : 'dark')}
          >
            <ThemedText>{colorScheme === 'dark' ? '浅色' : '深色'}</ThemedText>
          </Pressable>
        }
      />
      <ScrollView contentContainerStyle={styles.page}>
        <Texts />
        <Buttons />
        <Dialogs />
        <Toasts />
        <Sheets />
        <Images />
        <Inputs />
        <Viewer />
      </ScrollView>
    </ThemedView>
  );
}

function Texts() {
  const colors = useColors();
  return (
    <Section title="文字">
      <ThemedText type="title">标题</ThemedText>
      <ThemedText type="subtitle">副标题</ThemedText>
      <ThemedText type="defaultSemiBold">加粗正文</ThemedText>
      <ThemedText>
        正文里可以放
        <TextInlineBox height={18}>
          <ThemedText style={[styles.tag, { backgroundColor: colors.auxiliary_b2 }]}>
            标签
          </ThemedText>
        </TextInlineBox>
        ，后面的文字接着排。
      </ThemedText>
      <ThemedText type="link">链接</ThemedText>
      <View style={styles.row}>
        {(['star', 'star.fill', 'magnifyingglass', 'trash', 'gearshape.fill'] as const).map(
          (name) => (
            <IconSymbol key={name} name={name} color={colors.text_second} />
          ),
        )}
      </View>
    </Section>
  );
}

function Buttons() {
  return (
    <Section title="按钮">
      {(['filled', 'outlined', 'gradient'] as const).map((variant) => (
        <View key={variant} style={styles.row}>
          <Button size="small" label="小号" variant={variant} onPress={() => {}} />
          <Button label="中号" variant={variant} onPress={() => {}} />
          <Button label="不可用" variant={variant} disabled onPress={() => {}} />
          <Button size="large" label="大号" variant={variant} onPress={() => {}} />
        </View>
      ))}
    </Section>
  );
}

function Dialogs() {
  const { confirm, alert, ConfirmDialogHolder } = useConfirmDialog();
  const [isAsking, setIsAsking] = useState(false);
  return (
    <Section title="对话框">
      <Button
        label="取消订阅"
        onPress={() =>
          confirm({
            title: '取消订阅',
            message: '取消后将不再收到该频道的更新。',
            danger: true,
            onConfirm: () => wait(1500),
          })
        }
      />
      <Button
        label="确认失败"
        onPress={() =>
          confirm({
            title: '保存修改？',
            reverseStyle: true,
            reverseOrder: true,
            onConfirm: () => wait(300).then(() => Promise.reject(new Error('offline'))),
          })
        }
      />
      <Button label="提示" onPress={() => alert('提示', '简报正在生成，请稍后查看。')} />
      <Button label="申请权限" onPress={() => setIsAsking(true)} />
      {ConfirmDialogHolder}
      <PermissionDialog
        visible={isAsking}
        title="申请相机权限"
        message="用于拍摄头像。未经您同意不会使用此权限。"
        onConfirm={() => setIsAsking(false)}
        onCancel={() => setIsAsking(false)}
      />
    </Section>
  );
}

function Toasts() {
  return (
    <Section title="轻提示">
      <Button label="文字提示" onPress={() => toast.text('已添加到稍后阅读')} />
      <Button label="成功提示" onPress={() => toast.success('已收藏')} />
      <Button label="失败提示" onPress={() => toast.error('提交失败')} />
      <Button
        label="加载提示"
        onPress={() =>
          toast
            .promise(wait(1000), { loading: '保存中', success: '已保存', error: '保存失败' })
            .catch(() => {})
        }
      />
    </Section>
  );
}

function Sheets() {
  const router = useRouter();
  const small = useRef<BottomSheetModalHandle>(null);
  const tall = useRef<BottomSheetModalHandle>(null);
  const growing = useRef<BottomSheetModalHandle>(null);
  return (
    <Section title="底部弹层">
      <Button label="打开弹层" onPress={() => small.current?.present()} />
      <Button label="打开列表" onPress={() => tall.current?.present()} />
      <Button label="打开长文" onPress={() => growing.current?.present()} />
      <Button
        label="打开又关闭"
        onPress={() => {
          small.current?.present();
          requestAnimationFrame(() => small.current?.dismiss());
        }}
      />
      <Button
        label="打开一秒"
        onPress={() => {
          small.current?.present();
          setTimeout(async () => {
            await small.current?.dismiss();
            toast.text('一秒已过');
          }, 1000);
        }}
      />
      <ChangingSheet />
      <BottomSheetModal ref={small} title="阅读设置">
        <ThemedText>弹层的高度随内容变化。</ThemedText>
        <View style={styles.row}>
          <Button label="弹层内提示" onPress={() => toast.text('弹层之上')} />
          <Button label="再开一层" onPress={() => growing.current?.present()} />
          <Button
            label="前往列表"
            onPress={() => {
              void small.current?.dismiss();
              router.push('/lists' as Href);
            }}
          />
        </View>
      </BottomSheetModal>
      <BottomSheetModal ref={growing} title="反馈">
        <SheetTextInput accessibilityLabel="反馈内容" placeholder="说说你的想法" />
        <SheetScrollView>
          {Array.from({ length: 40 }, (_, index) => (
            <ThemedText key={index} style={styles.listRow}>{`第 ${index + 1} 段`}</ThemedText>
          ))}
        </SheetScrollView>
      </BottomSheetModal>
      <BottomSheetModal
        ref={tall}
        title="选择频道"
        backgroundWhite
        enableDynamicSizing={false}
        snapPoints={['60%']}
      >
        <SheetFlatList
          data={Array.from({ length: 40 }, (_, index) => `频道 ${index + 1}`)}
          keyExtractor={(name: string) => name}
          renderItem={({ item }: { item: string }) => (
            <ThemedText style={styles.listRow}>{item}</ThemedText>
          )}
        />
      </BottomSheetModal>
    </Section>
  );
}

/** While the sheet is open, its content changes all the time, also during the closing animation. */
function ChangingSheet() {
  const sheet = useRef<BottomSheetModalHandle>(null);
  const [changes, setChanges] = useState(0);
  useEffect(() => {
    if (changes === 0) return;
    const timer = setTimeout(() => setChanges(changes + 1), 0);
    return () => clearTimeout(timer);
  }, [changes]);
  return (
    <>
      <Button
        label="打开进度"
        onPress={() => {
          sheet.current?.present();
          setChanges(1);
        }}
      />
      <BottomSheetModal ref={sheet} title="进度" onDismiss={() => setChanges(0)}>
        <ThemedText>{`已更新 ${changes} 次`}</ThemedText>
      </BottomSheetModal>
    </>
  );
}

function Images() {
  const [broken, setBroken] = useState(true);
  return (
    <Section title="图片">
      <FallbackImage uri={COVERS[0]} style={styles.picture} />
      <View testID="reused-picture">
        <FallbackImage uri={broken ? picture('none/x') : COVERS[1]} style={styles.picture} />
      </View>
      <FallbackImage style={styles.picture} />
      <Button label="换一张" onPress={() => setBroken(!broken)} />
      <ImageStack images={AVATARS} isFull />
      <ImageStack images={AVATARS} showLimit={3} exceededLabel="等" />
      <ImageStack images={AVATARS} isMul={false} />
    </Section>
  );
}

function Inputs() {
  const colors = useColors();
  const [name, setName] = useState('');
  return (
    <Section title="输入">
      <LimitedTextInput
        accessibilityLabel="昵称"
        placeholder="最多 6 个字"
        placeholderTextColor={colors.text_third}
        maxLength={6}
        value={name}
        onChangeText={setName}
        style={[styles.input, { color: colors.text_first, backgroundColor: colors.bg_input }]}
      />
      <ThemedText testID="reported-name">{name}</ThemedText>
    </Section>
  );
}

function Viewer() {
  const [index, setIndex] = useState<number | null>(null);
  return (
    <Section title="看图">
      <Button label="看第一张" onPress={() => setIndex(1)} />
      <Button label="看最后一张" onPress={() => setIndex(99)} />
      <ImageViewerOverlay
        state={index === null ? null : { images: VIEWER_IMAGES, index }}
        onClose={() => setIndex(null)}
        handleLocateImage={({ position }) => toast.text(`原文第 ${String(position)} 段`)}
      />
    </Section>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { gap: 12, padding: 12 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  tag: { top: 4, paddingHorizontal: 4, borderRadius: 4, fontSize: 12, lineHeight: 18 },
  listRow: { paddingVertical: 10 },
  picture: { width: 80, height: 80, borderRadius: 8 },
  input: { flexGrow: 1, padding: 10, borderRadius: 8, fontSize: 16 },
});
