import { useNavigation, useRouter } from 'expo-router';
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { LoadState } from '@/components/loading/LoadState';
import { appVersion } from '@/platform/device';
import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { CategoryListPageType } from '@/services/api/types/enums';
import { generateUserProfile } from '@/services/api/user';
import { useChannelCategories } from '@/services/query/channels';
import { useAnalytics } from '@/shell/analytics/analytics';
import { Button } from '@/ui/Button';
import { useScreenTask } from '@/ui/use-screen-task';

import { InterestCard } from './InterestCard';
import { toRouteParams } from './interests';
import { StepScreen } from './StepScreen';
import { useStepEvents } from './use-step-events';

/** Asks a new user for interests, from which the server generates a profile. */
export function InterestsScreen() {
  useStepEvents('interest');
  const { capture } = useAnalytics();
  const router = useRouter();
  const navigation = useNavigation();
  const runWhenFocused = useRunWhenFocused();
  const list = useChannelCategories({
    page_type: CategoryListPageType.NewUserGuidePage,
    version: appVersion,
  });
  const categories = list.data ?? [];
  const [chosen, setChosen] = useState<number[]>([]);
  const { busy, run } = useScreenTask();

  const toggle = (category: number) =>
    setChosen((ids) =>
      ids.includes(category) ? ids.filter((id) => id !== category) : [...ids, category],
    );

  const next = async () => {
    const interests = chosen.map((category) => ({
      category,
      name: categories.find((item) => item.category === category)?.name ?? '',
    }));
    const labels = interests.map(({ category, name }) => name || String(category));
    capture('onboarding_interest_next_clicked', { interests: labels });
    console.log('[InterestsScreen]', chosen);
    try {
      await generateUserProfile(labels.map((category) => ({ category })));
    } catch (error) {
      console.warn('[InterestsScreen] Failed to generate user profile:', error);
    }
    runWhenFocused(() =>
      router.push({ pathname: '/(onboarding)/channels', params: toRouteParams(interests) }),
    );
  };

  return (
    <StepScreen
      title="选择你的 *兴趣*"
      subtitle="请告诉我们你喜欢什么！"
      footerGap={16}
      footer={
        <Button
          variant="gradient"
          size="large"
          label="下一步"
          disabled={chosen.length === 0}
          busy={busy}
          onPress={() => {
            // A late second tap comes while the next step is already opening.
            if (navigation.isFocused()) run(next);
          }}
        />
      }
    >
      {categories.length === 0 ? (
        <LoadState query={list} />
      ) : (
        // Scrolls only if the window isn't tall enough for all cards.
        <ScrollView
          alwaysBounceVertical={false}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.grid}
        >
          {categories.map((item) => (
            <InterestCard
              key={item.category}
              {...item}
              chosen={chosen.includes(item.category)}
              onPress={() => toggle(item.category)}
            />
          ))}
        </ScrollView>
      )}
    </StepScreen>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 16 },
});
