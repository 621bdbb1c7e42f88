export { WeChatOauthScreen as default } from '@/features/login/WeChatCallbackScreen';
