import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';

import { reportUserBehavior } from '@/services/api/history';
import { EntryType } from '@/services/api/types/enums';
import type { UserSubscribe } from '@/services/api/types/subscriptions';
import { refresh } from '@/services/query/cache-patches';
import { queryKeys } from '@/services/query/keys';
import { useAuth } from '@/shell/auth/use-auth';

import {
  buildStripEntries,
  type ItemWithFeedPage,
  firstMemberKeyOf,
  type GroupExpandState,
  type GroupExpandStates,
  hasPage,
  idOf,
  isMemberOf,
  memberSignatureOf,
  signatureOf,
} from './strip-entries';

const VISIT_BEHAVIOR = 10;

interface TabState {
  isLoggedIn: boolean;
  /** Result of `signatureOf` for the current subscriptions. */
  signature: string;
  selectedKey?: string;
  expandStates: GroupExpandStates;
  /** Ids of the opened channels and groups. Opened channels show no dot for new articles. */
  visited: ReadonlySet<string>;
  /**
   * Keys of the pages that the user has opened. Those of a group's members are removed when the
   * user collapses the group, or expands it in the channel strip.
   */
  chosenKeys: ReadonlySet<string>;
}

const INITIAL_STATE = {
  expandStates: {},
  visited: new Set<string>(),
  chosenKeys: new Set<string>(),
};

/** When the subscriptions change, keeps only the selected page and its group's state. */
function resetForNewList(
  signature: string,
  { isLoggedIn, selectedKey, expandStates }: TabState,
): TabState {
  const selectedGroupState = Object.entries(expandStates).filter(([groupId]) =>
    isMemberOf(groupId, selectedKey),
  );
  return {
    ...INITIAL_STATE,
    isLoggedIn,
    signature,
    selectedKey,
    expandStates: Object.fromEntries(selectedGroupState),
    chosenKeys: new Set(selectedKey && [selectedKey]),
  };
}

/** State of the subscribe tab: the channel strip's entries, the feed pages and the selection. */
export function useSubscribeTab(rows: readonly UserSubscribe[]) {
  const { isLoggedIn } = useAuth();
  const signature = signatureOf(rows);
  const [tabState, setTab] = useState<TabState>({ ...INITIAL_STATE, isLoggedIn, signature });
  let tab = tabState;
  if (tab.isLoggedIn !== isLoggedIn) tab = { ...INITIAL_STATE, isLoggedIn, signature };
  else if (tab.signature !== signature) tab = resetForNewList(signature, tab);
  useRefetchFeedsOnChange(signature && `${signature} ${memberSignatureOf(rows)}`, isLoggedIn);

  const items = buildStripEntries(rows, tab.expandStates, tab.chosenKeys);
  const pages = items.filter(hasPage);
  const selectedIndex = Math.max(
    pages.findIndex(({ key }) => key === tab.selectedKey),
    0,
  );
  const selected = pages[selectedIndex];
  const selectedId = selected && idOf(selected);
  if (selected && selectedId) {
    // If the selected page has been removed, also store the first page as selected. Otherwise the
    // tab would jump back when the removed page reappears.
    if (tab.selectedKey !== selected.key) tab = { ...tab, selectedKey: selected.key };
    if (!tab.visited.has(selectedId)) {
      tab = { ...tab, visited: new Set(tab.visited).add(selectedId) };
    }
    if (!tab.chosenKeys.has(selected.key)) {
      tab = { ...tab, chosenKeys: new Set(tab.chosenKeys).add(selected.key) };
    }
  }
  if (tab !== tabState) setTab(tab);
  useEffect(() => {
    if (selectedId) reportVisit(selectedId);
  }, [selectedId]);

  const select = (selectedKey?: string) => setTab((before) => ({ ...before, selectedKey }));
  const expand = (groupId: string, state: GroupExpandState, selectedKey?: string) =>
    setTab((before) => ({
      ...before,
      selectedKey: selectedKey ?? before.selectedKey,
      expandStates: { ...before.expandStates, [groupId]: state },
      chosenKeys: new Set([...before.chosenKeys].filter((key) => !isMemberOf(groupId, key))),
    }));
  /** Shows all members of a group and collapses the other groups. */
  const expandOnly = (groupId: string, selectedKey?: string) =>
    setTab((before) => ({
      ...before,
      selectedKey: selectedKey ?? before.selectedKey,
      expandStates: { [groupId]: 'fully-expanded' },
    }));

  return {
    items,
    pages,
    selectedIndex,
    visited: tab.visited,
    select,
    /**
     * Collapses and selects an expanded group. Expands a collapsed one, selects its first visible
     * member and returns that member's key.
     */
    toggleGroup: (groupId: string) => {
      const group = pages.find((page) => page.type === 'group' && page.groupId === groupId);
      if (group?.type !== 'group') return undefined;
      if (group.expandState !== 'collapsed') {
        expand(groupId, 'collapsed', group.key);
        return undefined;
      }
      const member = firstMemberKeyOf(group);
      expand(groupId, 'expanded', member);
      return member;
    },
    expandAll: (groupId: string) => expand(groupId, 'fully-expanded'),
    /** Selects an entry of the channel menu. For a group, this also expands or collapses it. */
    selectFromMenu: (item: ItemWithFeedPage) => {
      const isListed = pages.some(({ key }) => key === item.key);
      if (item.type === 'group' && item.expandState !== 'collapsed') {
        expand(item.groupId, 'collapsed', item.key);
      } else if (item.type === 'group' || (item.type === 'group-child' && !isListed)) {
        expandOnly(item.groupId, item.key);
      } else {
        select(item.key);
      }
    },
    /** Expands the selected group, so that its members are visible when the channel menu opens. */
    expandSelectedGroup: () => {
      if (selected?.type === 'group' && selected.expandState === 'collapsed') {
        expandOnly(selected.groupId);
      }
    },
  };
}

/** Refetches all feeds when the subscriptions or groups change, and after a login or logout. */
function useRefetchFeedsOnChange(subscriptions: string, isLoggedIn: boolean): void {
  const client = useQueryClient();
  const last = useRef({ subscriptions, isLoggedIn });
  useEffect(() => {
    const before = last.current;
    last.current = { subscriptions, isLoggedIn };
    if (before.isLoggedIn !== isLoggedIn) {
      refresh(client, queryKeys.subscriptions.all, queryKeys.feed.all);
    } else if (before.subscriptions && before.subscriptions !== subscriptions) {
      refresh(client, queryKeys.feed.all);
    }
  }, [client, subscriptions, isLoggedIn]);
}

function reportVisit(id: string): void {
  reportUserBehavior({
    item_list: [{ entry_id: id, entry_type: EntryType.Subscription }],
    behavior_type: VISIT_BEHAVIOR,
    behavior_value: '1',
    behavior_time: Math.floor(Date.now() / 1000),
  }).catch(() => {});
}
