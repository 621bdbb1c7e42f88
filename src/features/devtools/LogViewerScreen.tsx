import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { systemAlert } from '@/platform/alert';
import { copyText } from '@/platform/clipboard';
import { shareText } from '@/platform/files/share-text';
import { PullToRefresh } from '@/platform/scrolling/pull-to-refresh';
import {
  clearNetworkLogFile,
  type NetworkLogRecord,
  readNetworkLogFile,
} from '@/services/http/logs';
import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { buildCurlCommand } from './curl-command';
import { DevScreen } from './DevScreen';
import { clockOf, toIndentedJson, parseNetworkLog } from './network-log';

type LogRecord = Partial<NetworkLogRecord>;

/** Shows the logged requests and responses. */
export function LogViewerScreen() {
  const colors = useColors();
  const [records, setRecords] = useState<LogRecord[]>([]);
  const load = useCallback(async () => setRecords(parseNetworkLog(await readNetworkLogFile())), []);
  useFocusEffect(useCallback(() => void load(), [load]));

  const share = async () => {
    const text = await readNetworkLogFile();
    if (!text) return systemAlert('提示', '暂无日志');
    await shareText(text, '网络日志').catch(() => systemAlert('错误', '分享失败'));
  };
  const clear = async () => {
    await clearNetworkLogFile();
    setRecords([]);
  };
  const confirmClear = () =>
    systemAlert('清空日志', '确定要清空所有日志吗？', [
      { text: '取消', style: 'cancel' },
      { text: '确定', style: 'destructive', onPress: () => void clear() },
    ]);

  return (
    <DevScreen
      title="网络日志"
      toolbar={
        <View style={[styles.toolbar, { borderColor: colors.border_primary }]}>
          <ThemedText tone="text_second" style={styles.count}>
            {`${records.length} 条记录`}
          </ThemedText>
          <ToolButton icon="square.and.arrow.up" accessibilityLabel="分享" onPress={share} />
          <ToolButton icon="trash" accessibilityLabel="清空日志" onPress={confirmClear} />
        </View>
      }
      refreshControl={<PullToRefresh onRefresh={load} />}
    >
      {records.length === 0 ? (
        <ThemedText tone="text_third" style={styles.empty}>
          暂无日志
        </ThemedText>
      ) : (
        records.map((record, index) => <RecordCard key={records.length - index} record={record} />)
      )}
    </DevScreen>
  );
}

interface ToolButtonProps {
  icon: IconSymbolName;
  accessibilityLabel: string;
  size?: number;
  onPress: () => void;
}

function ToolButton({ icon, accessibilityLabel, size = 22, onPress }: ToolButtonProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      hitSlop={11}
      onPress={onPress}
    >
      <IconSymbol name={icon} size={size} color={colors.text_second} />
    </Touchable>
  );
}

async function copy(record: LogRecord) {
  try {
    await copyText(
      record.type === 'request'
        ? buildCurlCommand(record as NetworkLogRecord)
        : toIndentedJson(record),
    );
    systemAlert('已复制', '内容已复制到剪贴板');
  } catch {
    systemAlert('错误', '复制失败');
  }
}

function RecordCard({ record }: { record: LogRecord }) {
  const { type, method, url, status, error, body, responseData, duration } = record;
  const colors = useColors();
  const badgeColors: Record<string, string> = {
    request: colors.brand_color_6,
    response: '#52c41a',
    error: '#ff4d4f',
  };
  const badge = String(type ?? '');
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
      <View style={styles.head}>
        <View style={[styles.badge, { backgroundColor: badgeColors[badge] }]}>
          <ThemedText tone="text_white" style={styles.type}>
            {badge.toUpperCase()}
          </ThemedText>
        </View>
        <ThemedText tone="text_third" style={styles.small}>
          {clockOf(record.timestamp)}
        </ThemedText>
        <ThemedText tone="text_third" style={[styles.small, styles.duration]}>
          {duration === undefined ? '' : `${duration}ms`}
        </ThemedText>
        <ToolButton
          icon="doc.on.doc"
          accessibilityLabel="复制"
          size={18}
          onPress={() => void copy(record)}
        />
      </View>
      <ThemedText style={[styles.small, styles.code]} numberOfLines={2}>
        {!!method && (
          <ThemedText style={[styles.small, styles.code, styles.bold]}>{`${method} `}</ThemedText>
        )}
        {String(url ?? '')}
      </ThemedText>
      {status !== undefined && (
        <ThemedText tone="text_second" style={styles.small}>{`Status: ${status}`}</ThemedText>
      )}
      {!!error && <ThemedText style={[styles.small, styles.error]}>{`Error: ${error}`}</ThemedText>}
      {body !== undefined && <Section label="Body:" value={body} />}
      {responseData !== undefined && <Section label="Response:" value={responseData} />}
    </View>
  );
}

const Section = ({ label, value }: { label: string; value: unknown }) => (
  <View>
    <ThemedText tone="text_third" style={styles.small}>
      {label}
    </ThemedText>
    <ThemedText tone="text_second" style={[styles.small, styles.code]} numberOfLines={5}>
      {toIndentedJson(value)}
    </ThemedText>
  </View>
);

const styles = StyleSheet.create({
  toolbar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 22,
    minHeight: 48,
    paddingHorizontal: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  count: { flex: 1, fontSize: 14, lineHeight: 20 },
  empty: { marginTop: 120, textAlign: 'center' },
  card: { gap: 6, marginBottom: 12, padding: 12, borderRadius: 8 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  badge: { paddingHorizontal: 6, paddingVertical: 1, borderRadius: 4 },
  type: { fontWeight: '700', fontSize: 11, lineHeight: 16 },
  small: { fontSize: 12, lineHeight: 18 },
  duration: { flex: 1, textAlign: 'right' },
  code: { fontFamily: 'monospace' },
  error: { color: '#ff4d4f' },
  bold: { fontWeight: '700' },
});
