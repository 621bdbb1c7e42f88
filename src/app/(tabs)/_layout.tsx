export { TabLayout as default } from '@/shell/root/tabs/TabLayout';
