import { useNavigation, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useImperativeHandle, useState, type Ref } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { useStore } from 'zustand';

import { toastIfOffline } from '@/components/loading/try-again';
import { useCanPreload } from '@/components/loading/use-can-preload';
import {
  CustomBriefScope as Scope,
  type CustomBriefConfig,
  type CustomBriefEntry,
} from '@/services/api/types/custom-brief';
import type { SubscriptionGroup } from '@/services/api/types/subscriptions';
import { useSubscriptionGroups, useSubscriptionList } from '@/services/query/subscriptions';
import { useAnalytics } from '@/shell/analytics/analytics';
import { onAccountLeft } from '@/shell/auth/last-account';
import { useAuth } from '@/shell/auth/use-auth';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { BottomSheetModal } from '@/ui/BottomSheetModal';
import { areOverlaysHidden, closeOverlays } from '@/ui/overlays';
import { toast } from '@/ui/toast';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';
import { useScreenTask } from '@/ui/use-screen-task';

import { BriefSheets, type BriefSource, type CloseEvent } from './brief-sheets';
import { ChannelPicker } from './ChannelPicker';
import { useCustomBriefConfigStore } from './config-store';
import { ConfigForm } from './ConfigForm';
import { EmptyPanel, NOTHING_FOUND } from './EmptyPanel';
import { GroupPicker } from './GroupPicker';
import { ProgressPanel } from './ProgressPanel';
import { ReusePanel } from './ReusePanel';
import { subscribedChannels } from './subscribed-channels';
import { useCustomBriefCompletion } from './use-brief-completion';
import { useEstimate } from './use-estimate';
import { useCustomBriefGenerateFlow } from './use-generate-flow';

interface OpenConfigOptions {
  prefill?: CustomBriefConfig;
  saveConfig?: boolean;
  source?: BriefSource;
}

export interface CustomBriefSheetsHandle {
  openConfig: (options?: OpenConfigOptions) => void;
  openReuse: () => void;
  openProgress: (briefId: string) => void;
  dismiss: () => void;
}

interface CustomBriefSheetsProps {
  ref?: Ref<CustomBriefSheetsHandle>;
  entry?: CustomBriefEntry;
  /** The calling screen shows a brief; a new brief requested there replaces that screen. */
  replaceOnComplete?: boolean;
}

/** All sheets for requesting a custom brief, from its configuration to its progress. */
export function CustomBriefSheets({
  ref,
  entry,
  replaceOnComplete = false,
}: CustomBriefSheetsProps) {
  const router = useRouter();
  const navigation = useNavigation();
  const { capture } = useAnalytics();
  const { isLoggedIn } = useAuth();
  const requireLogin = useRequireLogin();
  const { confirm, hide: hideDialog, ConfirmDialogHolder } = useConfirmDialog();
  const { config, patch, reset, addKeyword } = useCustomBriefConfigStore();
  const [sheets] = useState(() => new BriefSheets());
  const { sheet, page, panel, source, followed, emptyConfig } = useStore(sheets.store);

  const isForm = sheet === 'form';
  const estimate = useEstimate(isForm && page === 'config');
  const estimated_count = estimate.data?.total_count;
  const canPreload = useCanPreload() && isLoggedIn;
  const subscriptions = useSubscriptionList(canPreload || isForm);
  const groupList = useSubscriptionGroups(canPreload || isForm);
  const channels = subscriptions.data && subscribedChannels(subscriptions.data);
  const groups = groupList.data;
  const groupsTask = useScreenTask();
  const flow = useCustomBriefGenerateFlow();

  const loadGroups = async () => {
    const result = await groupList.refetch({ cancelRefetch: false });
    if (result.isSuccess) {
      const existingIds = result.data.map(({ group_id }) => group_id);
      keepOnly('group_ids', existingIds);
    }
    return result;
  };
  /** Refetches groups and channels: they were prefetched, possibly long before the form opened. */
  const refetchOptions = useEffectEvent(() => {
    void loadGroups();
    void subscriptions.refetch({ cancelRefetch: false }).then(({ isSuccess, data }) => {
      if (!isSuccess) return;
      const existingIds = subscribedChannels(data).map(({ channel_id }) => channel_id);
      keepOnly('channel_ids', existingIds);
    });
  });
  useEffect(() => {
    if (isForm) refetchOptions();
  }, [isForm]);

  const completion = useCustomBriefCompletion(followed?.briefId, {
    onCompleted: async () => {
      const name = entry?.brief_name || '简报';
      const finished = await sheets.complete();
      // Don't navigate while the user is logging in or on another screen; only show a toast.
      const isElsewhere = areOverlaysHidden() || !navigation.isFocused();
      if (!finished || isElsewhere) {
        toast.text(`「${name}」已生成`, 2000);
        return;
      }
      closeOverlays();
      const route = {
        pathname: '/custom-brief-detail',
        params: { brief_id: finished.briefId, source: 'drawer' },
      } as const;
      if (replaceOnComplete && finished.isRequestedHere) router.replace(route);
      else router.push(route);
    },
    onFailed: () => {
      sheets.fail();
      toast.text('生成失败');
    },
  });

  const reportClosed = useEffectEvent((event: CloseEvent) => {
    if (event.type === 'edit') {
      const { duration } = event;
      capture('custom_brief_config_abandoned', { source, duration, estimated_count });
    } else {
      capture('custom_brief_progress_dismissed', {
        brief_id: event.briefId,
        depth: config.depth,
        duration: event.duration,
        brief_stage: completion.stage,
        progress: completion.progress,
      });
    }
  });
  useEffect(() => sheets.onClose((event) => reportClosed(event)), [sheets]);
  useEffect(
    () =>
      onAccountLeft(() => {
        sheets.forget();
        reset();
      }),
    [sheets, reset],
  );

  /** When the login expires, the panel closes because it shows account data. The form stays. */
  const closePanel = useEffectEvent(() => {
    if (sheet === 'panel') void sheets.dismiss();
  });
  useEffect(() => {
    if (!isLoggedIn) closePanel();
  }, [isLoggedIn]);

  const closeDialog = useEffectEvent(hideDialog);
  useEffect(() => {
    if (!isForm) closeDialog();
  }, [isForm]);

  const edit = (prefill?: CustomBriefConfig, saveConfig?: boolean, from?: BriefSource) => {
    reset(prefill, saveConfig);
    sheets.beginEdit(from);
  };
  const openConfig = (options: OpenConfigOptions = {}) => {
    const prefill = options.prefill ?? entry?.prefill_config;
    const from = options.source ?? 'config';
    capture('custom_brief_config_opened', { source: from, has_prefill: Boolean(prefill) });
    edit(prefill, options.saveConfig, from);
  };
  useImperativeHandle(ref, () => ({
    openConfig,
    openReuse: () => sheets.showReuse(),
    openProgress: (briefId) => {
      sheets.follow(briefId);
      sheets.showProgress();
    },
    dismiss: () => void sheets.dismiss(),
  }));

  const requestBrief = (sent: CustomBriefConfig, saveConfig: boolean, from: BriefSource) => {
    // If the user closes the sheet or opens another one before the response arrives, don't change
    // what is open.
    const isSameVisit = sheets.markSent();
    const follow = (briefId: string, isRequestedHere: boolean) => {
      sheets.follow(briefId, isRequestedHere);
      if (isSameVisit()) sheets.showProgress();
    };
    flow.run(sent, saveConfig, from, {
      onAccepted: (briefId) => follow(briefId, true),
      onAlreadyRunning: (briefId) => follow(briefId, false),
      onEmpty: (empty) => {
        if (isSameVisit()) sheets.showEmpty(empty);
        else toast.text(NOTHING_FOUND);
      },
      onClose: () => {
        if (isSameVisit()) void sheets.dismiss();
      },
    });
  };

  const generate = () => {
    // Keywords that the user has typed without tapping "添加" count, too.
    addKeyword('include');
    addKeyword('exclude');
    const { config, saveConfig } = useCustomBriefConfigStore.getState();
    const { scope, group_ids = [], channel_ids = [] } = config;
    if (scope === Scope.ByGroup && group_ids.length === 0) return toast.text('先选至少一个分组');
    if (scope === Scope.ByChannel && channel_ids.length === 0) {
      return toast.text('先选至少一个频道');
    }
    capture('custom_brief_config_submit', {
      scope,
      time_range: config.time_range,
      depth: config.depth,
      save_config: saveConfig,
      include_keyword_count: config.include_keywords?.length ?? 0,
      exclude_keyword_count: config.exclude_keywords?.length ?? 0,
      channel_count: channel_ids.length,
      group_count: group_ids.length,
      include_subscribed_topics: config.include_subscribed_topics === true,
      estimated_count,
    });
    requestBrief(config, saveConfig, source);
  };

  const logInteraction = (brief_interaction: string, { depth }: CustomBriefConfig) =>
    capture('custom_brief_interacted', { brief_interaction, depth });

  const reuse = (saved: CustomBriefConfig) => {
    logInteraction('reuse_generated', saved);
    requestBrief(saved, false, 'reuse');
  };

  const chooseGroups = (available: SubscriptionGroup[]) => {
    if (available.length === 0) return;
    patch({ scope: Scope.ByGroup });
    if (!currentConfig().group_ids?.length) sheets.showFormPage('groups');
  };
  const pickGroup = () => {
    if (!isLoggedIn) {
      requireLogin(() => patch({ scope: Scope.ByGroup }));
    } else if (groups) {
      chooseGroups(groups);
    } else if (!toastIfOffline()) {
      const isSameVisit = sheets.trackVisit();
      groupsTask.run(async () => {
        const { data, error } = await loadGroups();
        // If the user has selected something else while the groups were loading, keep that.
        const isUnchanged =
          isSameVisit() &&
          sheets.store.getState().page === 'config' &&
          currentConfig().scope === config.scope;
        if (!data) toastFailure(error, '加载失败，请重试');
        else if (isUnchanged) chooseGroups(data);
      });
    }
  };

  const createGroup = async () => {
    await sheets.dismiss();
    router.push({ pathname: '/my-subscriptions', params: { tab: 'subscribed', edit: '1' } });
  };

  const confirmClose = () => {
    Keyboard.dismiss();
    confirm({
      title: '确定关闭吗？',
      message: '还没有生成简报，关闭后这次修改的配置不会保留。',
      cancelText: '继续编辑',
      confirmText: '关闭',
      reverseStyle: true,
      onConfirm: () => void sheets.dismiss(),
    });
  };

  const showConfigPage = () => sheets.showFormPage('config');

  return (
    <>
      <BottomSheetModal
        ref={(handle) => sheets.switcher.attach('form', handle)}
        label="生成简报"
        enableDynamicSizing={false}
        snapPoints={FORM_HEIGHT}
        enableOverDrag={false}
        keyboardBehavior="extend"
        showCloseButton={false}
        backgroundWhite
        contentContainerStyle={styles.form}
        onLeave={page === 'config' ? confirmClose : showConfigPage}
        onDismiss={() => sheets.handleDismissed('form')}
      >
        {() =>
          page === 'channels' ? (
            <ChannelPicker
              channels={channels}
              isLoading={subscriptions.isFetching}
              onRetry={subscriptions.refetch}
              selected={config.channel_ids ?? []}
              onChange={(channel_ids) => patch({ channel_ids })}
              onDone={showConfigPage}
              onBack={showConfigPage}
            />
          ) : page === 'groups' ? (
            <GroupPicker
              groups={groups ?? []}
              selected={config.group_ids ?? []}
              onChange={(group_ids) => patch({ group_ids })}
              onDone={showConfigPage}
              onBack={showConfigPage}
            />
          ) : (
            <ConfigForm
              entry={entry}
              estimate={estimate.data}
              estimating={estimate.isFetching}
              groups={groups}
              isLoadingGroups={groupsTask.busy}
              channels={channels ?? []}
              isLoggedIn={isLoggedIn}
              generating={flow.isPending}
              onPickGroup={pickGroup}
              onOpenGroups={() => sheets.showFormPage('groups')}
              onOpenChannels={() => sheets.showFormPage('channels')}
              onCreateGroup={() => void createGroup()}
              onGenerate={generate}
              onClose={confirmClose}
            />
          )
        }
      </BottomSheetModal>
      <BottomSheetModal
        ref={(handle) => sheets.switcher.attach('panel', handle)}
        label="生成简报"
        showCloseButton={false}
        backgroundWhite
        contentContainerStyle={styles.panel}
        onDismiss={() => sheets.handleDismissed('panel')}
      >
        {() => (
          <>
            {panel === 'reuse' && entry && (
              <ReusePanel
                entry={entry}
                generating={flow.isPending}
                onGenerate={() => entry.prefill_config && reuse(entry.prefill_config)}
                onEdit={() => {
                  if (entry.prefill_config) logInteraction('reuse_edited', entry.prefill_config);
                  edit(entry.prefill_config, true, 'config');
                }}
              />
            )}
            {panel === 'progress' && (
              <ProgressPanel
                briefId={followed?.briefId}
                progress={completion.progress}
                expectedMinutes={completion.expectedMinutes}
                onClose={() => void sheets.dismiss()}
                onDone={() => void sheets.dismiss()}
              />
            )}
            {panel === 'empty' && emptyConfig && (
              <EmptyPanel
                config={emptyConfig}
                onAdjust={() => {
                  logInteraction('empty_adjusted', emptyConfig);
                  edit(emptyConfig, useCustomBriefConfigStore.getState().saveConfig);
                }}
                onClose={() => void sheets.dismiss()}
              />
            )}
          </>
        )}
      </BottomSheetModal>
      {ConfirmDialogHolder}
    </>
  );
}

const currentConfig = () => useCustomBriefConfigStore.getState().config;

/**
 * Deselects what no longer exists. A saved configuration may contain groups that have been deleted
 * since, and channels that the user has left.
 */
function keepOnly(field: 'group_ids' | 'channel_ids', existingIds: string[]) {
  const { [field]: chosen = [] } = currentConfig();
  const remaining = chosen.filter((id) => existingIds.includes(id));
  if (remaining.length < chosen.length) {
    useCustomBriefConfigStore.getState().patch({ [field]: remaining });
  }
}

const FORM_HEIGHT = ['86%'];

const styles = StyleSheet.create({
  form: { flex: 1, paddingHorizontal: 0, paddingBottom: 0 },
  panel: { paddingTop: 8, paddingHorizontal: 18, paddingBottom: 20 },
});
