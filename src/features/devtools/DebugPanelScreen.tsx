import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { DailyReportNotificationModal } from '@/components/daily/DailyReportNotificationModal';
import { useGenModelStore } from '@/components/gen-model/gen-model-store';
import { SettingsSwitchItem } from '@/components/SettingsSwitchItem';
import { systemAlert } from '@/platform/alert';
import { copyText } from '@/platform/clipboard';
import { appVersion } from '@/platform/device';
import { getDeviceId } from '@/services/http/device-id';
import type { Environment } from '@/services/http/environment';
import { useEnv } from '@/services/http/EnvProvider';
import { UNLOCK_TAPS } from '@/settings';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useAuth } from '@/shell/auth/use-auth';
import { usePush } from '@/shell/push/use-push';
import { useColors } from '@/ui/theme';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { DevCard, DevRow } from './DevRows';
import { DevScreen, DebugOnly } from './DevScreen';

const ENVIRONMENTS: Record<Environment, string> = {
  local: 'Local',
  qa: 'QA',
  pre: 'Pre',
  prod: 'Prod',
};

/** Shows testers the build and the device, and links to the other developer tools. */
export function DebugPanelScreen() {
  return (
    <DebugOnly>
      <DebugPanel />
    </DebugOnly>
  );
}

function DebugPanel() {
  const router = useRouter();
  const colors = useColors();
  const { env } = useEnv();
  const { captureException } = useAnalytics();
  const { getRegistrationId } = usePush();
  const { switcherEnabled, setSwitcherEnabled } = useGenModelStore();
  const deviceId = useAsyncText(getDeviceId);
  const registrationId = useAsyncText(getRegistrationId);
  const exit = useExit();
  const [isPreviewed, setPreviewed] = useState(false);
  const hidePreview = () => setPreviewed(false);
  const caret = { name: 'chevron.right', color: colors.text_disable } as const;

  return (
    <DevScreen title="开发者工具">
      <DevCard>
        <DevRow label="环境" value={ENVIRONMENTS[env]} />
        <DevRow label="版本" value={appVersion || '-'} />
        <CopyRow label="设备 ID" value={deviceId} />
        <CopyRow label="Registration ID" value={registrationId} />
      </DevCard>
      <DevCard title="环境与网络">
        <DevRow
          label="环境设置"
          value={ENVIRONMENTS[env]}
          icon={caret}
          onPress={() => router.push('/env-settings')}
        />
        <DevRow label="网络日志" icon={caret} onPress={() => router.push('/log-viewer')} />
      </DevCard>
      <DevCard title="引导与弹窗">
        <DevRow
          label="新手引导"
          icon={caret}
          onPress={() => router.push('/(onboarding)/welcome')}
        />
        <DevRow label="日报通知弹窗" icon={caret} onPress={() => setPreviewed(true)} />
      </DevCard>
      <DevCard title="调试工具">
        <DevRow label="组件调试" icon={caret} onPress={() => router.push('/component-debug')} />
        <DevRow label="存储调试" icon={caret} onPress={() => router.push('/storage-debug')} />
        <SettingsSwitchItem
          label="生成模型悬浮窗"
          description="文章详情页 / 日报详情页显示悬浮窗，切换要点透视 / 文章拆解的生成模型"
          value={switcherEnabled}
          onValueChange={setSwitcherEnabled}
        />
      </DevCard>
      <DevCard title="诊断">
        <DevRow
          label="[测试] 上报异常"
          onPress={() =>
            captureException(new Error('手动测试异常上报'), { source: 'settings_test' })
          }
        />
      </DevCard>
      <DevCard title="调试模式">
        <DevRow label="退出调试模式" onPress={exit} />
      </DevCard>
      <DailyReportNotificationModal
        visible={isPreviewed}
        channelCount={12}
        articleCount={36}
        onReadNow={hidePreview}
        onLater={hidePreview}
      />
    </DevScreen>
  );
}

function CopyRow({ label, value }: { label: string; value: string }) {
  const copy = async () => {
    if (!value) return;
    try {
      await copyText(value);
      toast.text(`${label} 已复制`);
    } catch {
      toast.text('复制失败');
    }
  };
  return <DevRow label={label} value={value || '获取中...'} onPress={copy} />;
}

/** Returns an empty string until `read` has resolved. */
function useAsyncText(read: () => Promise<string | undefined>): string {
  const [value, setValue] = useState('');
  useEffect(() => {
    void read().then((text) => setValue(text ?? ''));
    // Read once: the text doesn't change while the panel is open.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, []);
  return value;
}

function useExit() {
  const { clearAuth } = useAuth();
  const { lockDebug } = useEnv();
  const task = useScreenTask();
  const exit = () =>
    task.run(async () => {
      try {
        await clearAuth();
        await lockDebug();
        useGenModelStore.getState().setSwitcherEnabled(false);
        toast.text('已退出调试模式');
      } catch {
        toast.text('操作失败，请重试');
      }
    });
  return () =>
    systemAlert(
      '退出调试模式',
      `将切回 Prod 环境并清除登录状态，需要重新登录。\n\n退出后需再次在设置页底部连点${UNLOCK_TAPS}次才能重新开启。`,
      [
        { text: '取消', style: 'cancel' },
        { text: '确认退出', style: 'destructive', onPress: exit },
      ],
    );
}
