import { useRouter } from 'expo-router';
import { useRef } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import {
  CustomBriefSheets,
  type CustomBriefSheetsHandle,
} from '@/components/custom-brief/CustomBriefSheets';
import { ProgressPanel } from '@/components/custom-brief/ProgressPanel';
import { SheetButton } from '@/components/custom-brief/sheet-kit';
import { useCustomBriefCompletion } from '@/components/custom-brief/use-brief-completion';
import { useGenModelStore } from '@/components/gen-model/gen-model-store';
import { GenModelSwitcher } from '@/components/gen-model/GenModelSwitcher';
import { tryAgain } from '@/components/loading/try-again';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { useRouteParams } from '@/platform/navigation/route-params';
import {
  CustomBriefGenerateStatus as Status,
  type CustomBriefRecord,
} from '@/services/api/types/custom-brief';
import { useCustomBriefDetail, useCustomBriefEntry } from '@/services/query/custom-brief';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { formatDateTime } from './brief-history';
import { BriefPage } from './BriefPage';
import { BriefResult } from './BriefResult';
import { useBriefTracking } from './use-brief-tracking';

/** A custom brief, or its progress while it is being generated. */
export function CustomBriefDetailScreen() {
  useTrackPageName('custom_brief_detail');
  const { brief_id: briefId, source = 'push' } = useRouteParams<'brief_id' | 'source'>();
  const colors = useColors();
  const modelName = useGenModelStore((state) => state.modelName);
  const { data, isFetching, refetch } = useCustomBriefDetail(briefId, { modelName });
  const brief = data?.brief;
  const { markGroupSeen } = useBriefTracking(brief, source);
  useRefetchIfMissing(!data && !isFetching && Boolean(briefId), refetch);

  if (brief) {
    return (
      <Brief brief={brief} modelName={modelName} onRefetch={refetch} onGroupShown={markGroupSeen} />
    );
  }
  if (isFetching) {
    return (
      <BriefPage>
        <ActivityIndicator size="large" color={colors.brand_color_6} style={styles.fill} />
      </BriefPage>
    );
  }
  return (
    <MissingBrief isNotFound={!briefId || Boolean(data)} onRetry={briefId ? refetch : undefined} />
  );
}

interface BriefProps {
  brief: CustomBriefRecord;
  modelName: string;
  onRefetch: () => unknown;
  onGroupShown: (groupIndex: number) => void;
}

function Brief({ brief, modelName, onRefetch, onGroupShown }: BriefProps) {
  const router = useRouter();
  const { capture } = useAnalytics();
  const { isLoggedIn } = useAuth();
  const requireLogin = useRequireLogin();
  const sheets = useRef<CustomBriefSheetsHandle>(null);
  const { data: entry } = useCustomBriefEntry();
  const { brief_id, config, generate_status: status } = brief;
  const { progress, expectedMinutes } = useCustomBriefCompletion(
    status === Status.Pending ? brief_id : undefined,
    // `useCustomBriefCompletion` itself refetches a completed brief.
    { onCompleted: () => {}, onFailed: onRefetch },
    modelName,
  );

  const regenerate = () => {
    if (!isLoggedIn) return requireLogin(() => {});
    capture('custom_brief_interacted', {
      brief_interaction: 'regenerate_clicked',
      brief_id,
      depth: config?.depth,
    });
    sheets.current?.openConfig({ prefill: config, source: 'regenerate' });
  };

  return (
    <BriefPage
      title={brief.name || '我的简报'}
      time={brief.create_time ? formatDateTime(brief.create_time) : ''}
    >
      {status === Status.Pending ? (
        <View style={styles.progress}>
          <ProgressPanel
            briefId={brief_id}
            progress={progress}
            expectedMinutes={expectedMinutes}
            onClose={() => router.back()}
            onDone={onRefetch}
          />
        </View>
      ) : status === Status.Failed ? (
        <Notice text="生成失败" button="返回" onPress={() => router.back()} />
      ) : (
        <BriefResult brief={brief} onRegenerate={regenerate} onGroupShown={onGroupShown} />
      )}
      <CustomBriefSheets ref={sheets} entry={entry} replaceOnComplete />
      <GenModelSwitcher />
    </BriefPage>
  );
}

interface MissingBriefProps {
  /** The server has no such brief, or the route has no id. */
  isNotFound: boolean;
  onRetry?: () => unknown;
}

function MissingBrief({ isNotFound, onRetry }: MissingBriefProps) {
  const router = useRouter();
  const text = isNotFound ? '没有找到这份简报' : '这份简报加载失败';
  return (
    <BriefPage title="简报">
      {onRetry ? (
        <Notice text={text} button="重试" onPress={() => tryAgain(onRetry)} />
      ) : (
        <Notice text={text} button="返回" onPress={() => router.back()} />
      )}
    </BriefPage>
  );
}

interface NoticeProps {
  text: string;
  button: string;
  onPress: () => void;
}

const Notice = ({ text, button, onPress }: NoticeProps) => (
  <View style={styles.notice}>
    <ThemedText tone="text_second">{text}</ThemedText>
    <SheetButton label={button} tone="outline" onPress={onPress} style={styles.button} />
  </View>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  progress: { padding: 18 },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 24 },
  button: { minWidth: 160 },
});
