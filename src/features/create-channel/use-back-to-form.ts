import { useNavigation, useRouter } from 'expo-router';

import { useCreateChannelStore } from '@/components/channel/channel-draft';

/** Goes back to the channel form, or opens it if a reload in the browser has emptied the stack. */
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
