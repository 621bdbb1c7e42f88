export { LoginModalScreen as default } from '@/features/login/LoginModalScreen';
