import { useNavigation, useRouter } from 'expo-router';

import { useCreateChannelStore } from '@/components/channel/channel-draft';

/**
 * Returns a function that goes back to the channel form. After a reload in the browser there is no
 * screen to go back to, so the function opens the form.
 */
export function useBackToForm(): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  return () => {
    if ((navigation.getState()?.routes.length ?? 0) > 1) return router.back();
    const { isNewChannel, channelId } = useCreateChannelStore.getState();
    if (isNewChannel || !channelId) router.replace('/create-channel');
    else router.replace({ pathname: '/edit-channel', params: { channelId } });
  };
}
