export { redirectSystemPath } from '@/shell/intents/redirect-system-path';
