export { MyIntroScreen as default } from '@/features/account/MyIntroScreen';
