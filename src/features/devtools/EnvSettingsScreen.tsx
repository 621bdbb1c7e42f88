import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Switch } from '@/platform/switch';
import type { Environment } from '@/services/http/environment';
import { useEnv } from '@/services/http/EnvProvider';
import {
  clearNetworkLogFile,
  isNetworkLogEnabled,
  setNetworkLogEnabled,
} from '@/services/http/logs';
import { clearTokens } from '@/services/http/token-store';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';

import { DevCard, DevRow } from './DevRows';
import { DevScreen, DebugOnly } from './DevScreen';

const ENVIRONMENTS: { label: string; value: Environment }[] = [
  { label: 'Local 环境', value: 'local' },
  { label: 'Qa 环境', value: 'qa' },
  { label: 'Pre 环境', value: 'pre' },
  { label: 'Prod 环境', value: 'prod' },
];

/** Selects the server environment, and turns the network log on or off. */
export function EnvSettingsScreen() {
  return (
    <DebugOnly>
      <EnvSettings />
    </DebugOnly>
  );
}

function EnvSettings() {
  const router = useRouter();
  const colors = useColors();
  const { env, setEnv } = useEnv();

  const choose = async (next: Environment) => {
    if (next === env) return;
    try {
      await setEnv(next);
      await clearTokens();
    } catch {
      toast.text('操作失败，请重试');
    }
  };

  return (
    <DevScreen title="环境设置">
      <DevCard>
        {ENVIRONMENTS.map(({ label, value }) => (
          <EnvOption
            key={value}
            label={label}
            selected={value === env}
            checkColor={colors.brand_color_6}
            onPress={() => choose(value)}
          />
        ))}
      </DevCard>
      <ThemedText tone="text_third" style={styles.hint}>
        切换环境后，需要重新登录
      </ThemedText>
      <DevCard title="调试选项">
        <LogSwitch />
        <DevRow
          label="查看日志"
          icon={{ name: 'chevron.right', color: colors.text_third }}
          onPress={() => router.push('/log-viewer')}
        />
        <DevRow
          label="清空日志"
          icon={{ name: 'trash', size: 20, color: colors.text_third }}
          onPress={() => void clearNetworkLogFile()}
        />
      </DevCard>
      <ThemedText tone="text_third" style={styles.hint}>
        开启后，网络请求会输出到控制台并写入本地文件
      </ThemedText>
    </DevScreen>
  );
}

interface EnvOptionProps {
  label: string;
  selected: boolean;
  onPress: () => void;
  checkColor: string;
}

const EnvOption = ({ label, selected, onPress, checkColor }: EnvOptionProps) => (
  <DevRow
    label={label}
    icon={selected ? { name: 'checkmark', size: 20, color: checkColor } : undefined}
    onPress={onPress}
  />
);

function LogSwitch() {
  const colors = useColors();
  const [isOn, setOn] = useState(false);
  useEffect(() => {
    void isNetworkLogEnabled().then(setOn);
  }, []);
  return (
    <View style={styles.switch}>
      <ThemedText style={styles.label}>网络日志</ThemedText>
      <Switch
        accessibilityLabel="网络日志"
        value={isOn}
        trackColor={{ false: colors.border_primary, true: colors.brand_color_6 }}
        thumbColor={colors.text_white}
        onValueChange={(value) => {
          setOn(value);
          void setNetworkLogEnabled(value);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  hint: { marginTop: 8, marginHorizontal: 4, fontSize: 13, lineHeight: 18 },
  switch: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 52,
    paddingHorizontal: 16,
  },
  label: { fontSize: 15, lineHeight: 22 },
});
