export { WebViewScreen as default } from '@/shell/web/WebViewScreen';
