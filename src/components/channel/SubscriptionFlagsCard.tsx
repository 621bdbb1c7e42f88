import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';

import { EyeglassesIcon } from './EyeglassesIcon';
import { SettingCard, SettingDivider, SettingRow } from './SettingRow';

interface SubscriptionFlagsCardProps {
  isAttention: boolean;
  isPrivate: boolean;
  /** The setting that is being saved, which shows a spinner. */
  saving?: 'attention' | 'private';
  disabled: boolean;
  onToggleAttention: () => void;
  onTogglePrivate: () => void;
}

/** The "special attention" (特别关注) and "private" (私密订阅) settings of a subscription. */
export function SubscriptionFlagsCard({
  isAttention,
  isPrivate,
  saving,
  disabled,
  onToggleAttention,
  onTogglePrivate,
}: SubscriptionFlagsCardProps) {
  const colors = useColors();
  const icon = { size: 22, color: colors.text_second };
  return (
    <SettingCard>
      <SettingRow
        label={isAttention ? '取消特别关注' : '特别关注'}
        hint="特别关注的频道在更新时将优先展示"
        busy={saving === 'attention'}
        disabled={disabled}
        onPress={onToggleAttention}
        icon={<IconSymbol name={isAttention ? 'nosign' : 'flag.outline'} {...icon} />}
      />
      <SettingDivider />
      <SettingRow
        label={isPrivate ? '取消私密订阅' : '私密订阅'}
        hint="其他用户查看你订阅的频道时，不展示该频道"
        busy={saving === 'private'}
        disabled={disabled}
        onPress={onTogglePrivate}
        icon={isPrivate ? <IconSymbol name="nosign" {...icon} /> : <EyeglassesIcon {...icon} />}
      />
    </SettingCard>
  );
}
