export { WeChatReturnScreen as default } from '@/features/login/WeChatCallbackScreen';
