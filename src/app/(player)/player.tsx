export { PlayerModal as default } from '@/features/player/PlayerModal';
