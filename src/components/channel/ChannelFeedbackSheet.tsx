import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { getUserInfo } from '@/services/api/account';
import { getChannelUpdateDiagnosis, submitChannelFeedback } from '@/services/api/channels';
import {
  type ChannelUpdateDiagnosis,
  FeedbackType,
  type SubscriptionChannel,
} from '@/services/api/types/channels';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useAuth } from '@/shell/auth/use-auth';
import { toastFailure } from '@/shell/toast-failure';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { SheetTextInput } from '@/ui/sheet-parts';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';
import { useScreenTask } from '@/ui/use-screen-task';

import { type ResolvedChannelStatus, resolveDiagnosisPrompt } from './channel-status';

const OPTIONS = [
  { type: FeedbackType.UpdateNotTimely, label: '更新不及时' },
  { type: FeedbackType.Other, label: '其他' },
];

interface ChannelFeedbackSheetProps {
  ref?: Ref<BottomSheetModalHandle>;
  channelId?: string;
  channel?: SubscriptionChannel | null;
  /** The status that the channel's page already shows; its diagnosis is not shown again here. */
  status?: ResolvedChannelStatus;
}

/**
 * Lets the user report a problem with a channel. Before a report about late updates is sent, a
 * dialog shows the server's diagnosis, if there is one that the channel's page doesn't show
 * already.
 */
export function ChannelFeedbackSheet({
  ref,
  channelId,
  channel,
  status,
}: ChannelFeedbackSheetProps) {
  const colors = useColors();
  const { capture } = useAnalytics();
  const { isLoggedIn } = useAuth();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const sheet = useRef<BottomSheetModalHandle>(null);
  const task = useScreenTask();
  const [selected, setSelected] = useState<FeedbackType>();
  /**
   * Not a state: the sheet's content renders later than this component, so a controlled field would
   * get its previous text after each letter. That breaks Chinese input methods.
   */
  const content = useRef('');
  /** A new key replaces the text field with an empty one. */
  const [fieldKey, setFieldKey] = useState(0);
  /** The server's diagnosis, fetched at each opening. Responses of earlier openings are ignored. */
  const diagnosisRequest = useRef<{ diagnosis?: ChannelUpdateDiagnosis | null }>({});

  const clear = () => {
    setSelected(undefined);
    content.current = '';
    setFieldKey((key) => key + 1);
  };
  const present = () => {
    clear();
    sheet.current?.present();
    const request: typeof diagnosisRequest.current = {};
    diagnosisRequest.current = request;
    if (!channelId) return;
    getChannelUpdateDiagnosis({ channel_id: channelId }).then(
      (diagnosis) => {
        request.diagnosis = diagnosis;
      },
      () => {},
    );
  };
  useImperativeHandle(ref, () => ({ present, dismiss: () => sheet.current?.dismiss() }));

  const send = async (diagnosis: ChannelUpdateDiagnosis | null | undefined) => {
    if (!selected) return toast.text('请先选择反馈类型');
    if (!channelId || !channel?.name) return toast.text('缺少必要参数，请稍后重试');
    Keyboard.dismiss();
    const opening = diagnosisRequest.current;
    // Read it before the requests: the user may reopen the sheet meanwhile, which clears it.
    const text = content.current;
    try {
      const user = isLoggedIn ? await getUserInfo() : undefined;
      await submitChannelFeedback({
        user_id: user?.uid ?? '',
        channel_id: channelId,
        channel_name: channel.name,
        feedback_types: [selected],
        content: text,
        diagnosis_reason_code: diagnosis?.reason_code,
      });
    } catch (error) {
      console.warn('提交反馈失败:', error);
      toastFailure(error, '提交失败，请稍后重试');
      return;
    }
    toast.text('感谢您的反馈');
    // The user may have closed the sheet during the request and started another report.
    if (diagnosisRequest.current !== opening) return;
    void sheet.current?.dismiss();
    clear();
  };

  const submit = () => {
    const { diagnosis } = diagnosisRequest.current;
    const isAlreadyShown = status !== undefined && status.reasonCode === diagnosis?.reason_code;
    const isAboutUpdates = selected === FeedbackType.UpdateNotTimely;
    const prompt = resolveDiagnosisPrompt(diagnosis, isAboutUpdates && !isAlreadyShown);
    if (!prompt || !channelId) return task.run(() => send(diagnosis));

    const logDiagnosis = (what: 'shown' | 'cancelled' | 'submitted') =>
      capture(`channel_feedback_diagnosis_${what}`, {
        channel_id: channelId,
        reason_code: diagnosis?.reason_code ?? 0,
      });
    logDiagnosis('shown');
    confirm({
      ...prompt,
      cancelText: '取消',
      confirmText: '仍然提交',
      reverseStyle: true,
      reverseOrder: true,
      onCancel: () => logDiagnosis('cancelled'),
      onConfirm: () => {
        logDiagnosis('submitted');
        return send(diagnosis);
      },
    });
  };

  return (
    <>
      <BottomSheetModal ref={sheet} title="频道反馈" backgroundColor={colors.bg_modal}>
        <View style={styles.options}>
          {OPTIONS.map(({ type, label }) => {
            const isSelected = type === selected;
            return (
              <Touchable
                key={type}
                accessibilityRole="radio"
                accessibilityLabel={label}
                aria-checked={isSelected}
                onPress={() => setSelected(isSelected ? undefined : type)}
                style={[
                  styles.option,
                  { backgroundColor: isSelected ? SELECTED.fill : colors.bg_float },
                ]}
              >
                <ThemedText
                  tone="text_second"
                  style={isSelected ? styles.selectedLabel : styles.label}
                >
                  {label}
                </ThemedText>
              </Touchable>
            );
          })}
        </View>
        <SheetTextInput
          key={fieldKey}
          multiline
          onChangeText={(text) => {
            content.current = text;
          }}
          editable={selected !== undefined}
          placeholder={
            selected ? '（选填）更详细的反馈问题会帮助我们更快地解决哦～' : '请选择反馈类型'
          }
          placeholderTextColor={colors.text_disable}
          textAlignVertical="top"
          style={[styles.input, { color: colors.text_first, borderColor: colors.color_gray_3 }]}
        />
        <Button
          label="提交反馈"
          size="large"
          color="brand_color_6"
          disabled={!selected}
          busy={task.busy}
          onPress={submit}
        />
      </BottomSheetModal>
      {ConfirmDialogHolder}
    </>
  );
}

/** The same colours in the light and the dark theme. */
const SELECTED = { fill: 'hsla(207, 100%, 96%, 1)', text: 'hsla(212, 100%, 36%, 1)' };

const styles = StyleSheet.create({
  options: { flexDirection: 'row', gap: 12 },
  option: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    height: 44,
    borderRadius: 12,
  },
  label: { fontSize: 14, lineHeight: 20 },
  selectedLabel: { ...FontWeights.semibold, color: SELECTED.text },
  input: {
    height: 100,
    marginVertical: 16,
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
    fontSize: 14,
    lineHeight: 20,
  },
});
