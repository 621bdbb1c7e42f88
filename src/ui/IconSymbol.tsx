import type { ComponentProps } from 'react';
import type { ColorValue, StyleProp, TextStyle } from 'react-native';

import MaterialIcons from '@/platform/material-icons';

type Glyph = ComponentProps<typeof MaterialIcons>['name'];

const glyphs = {
  'house.fill': 'home',
  'paperplane.fill': 'send',
  'chevron.left.forwardslash.chevron.right': 'code',
  'chevron.right': 'chevron-right',
  'chevron.left': 'keyboard-arrow-left',
  'chevron.down': 'keyboard-arrow-down',
  'chevron.up': 'keyboard-arrow-up',
  'person.fill': 'person',
  'person.crop.circle': 'account-circle',
  'folder.fill': 'folder',
  newspaper: 'newspaper',
  'clock.arrow.circlepath': 'history',
  'gearshape.fill': 'settings',
  'doc.text.fill': 'description',
  'doc.on.doc': 'content-copy',
  'info.circle.fill': 'info',
  'message.fill': 'chat',
  'photo.badge.plus': 'add-photo-alternate',
  xmark: 'close',
  checkmark: 'check',
  'checkmark.circle.fill': 'check-circle',
  'dot.radiowaves.left.and.right': 'rss-feed',
  'safari.fill': 'explore',
  tag: 'label-outline',
  minus: 'remove',
  'line.3.horizontal.decrease': 'filter-list',
  'plus.circle': 'add-circle-outline',
  'minus.circle': 'remove-circle-outline',
  'envelope.open': 'drafts',
  photo: 'image',
  link: 'link',
  'doc.on.clipboard': 'content-paste',
  'camera.aperture': 'camera',
  star: 'star-outline',
  'star.fill': 'star',
  magnifyingglass: 'search',
  'arrow.left': 'arrow-back',
  trash: 'delete-outline',
  plus: 'add',
  nosign: 'block',
  archivebox: 'inventory-2',
  globe: 'language',
  'square.and.arrow.up': 'ios-share',
  eye: 'visibility',
  headphones: 'headset',
  'checkmark.circle': 'check-circle-outline',
  'exclamationmark.circle.fill': 'error',
  'exclamationmark.triangle': 'warning-amber',
  'arrow.triangle.2.circlepath': 'sync',
  'arrow.up.to.line': 'vertical-align-top',
  'arrow.down.to.line': 'vertical-align-bottom',
  'arrowtriangle.down.fill': 'arrow-drop-down',
  'arrowtriangle.up.fill': 'arrow-drop-up',
  'list.bullet.rectangle': 'view-list',
  'rectangle.grid.1x2': 'view-agenda',
  'rectangle.stack': 'view-carousel',
  'books.vertical': 'subscriptions',
  'chart.line.uptrend': 'trending-up',
  'building.2': 'business',
  'doc.text': 'insert-drive-file',
  translate: 'translate',
  flag: 'flag',
  'hand.thumbsdown': 'thumb-down-off-alt',
  'questionmark.circle': 'help-outline',
  'lightbulb.fill': 'lightbulb',
  'flag.outline': 'outlined-flag',
  'list.bullet.indent': 'format-indent-increase',
  'arrow.down.right.and.arrow.up.left': 'unfold-less',
  'wifi.slash': 'wifi-off',
  'arrow.up.left.and.arrow.down.right': 'open-in-full',
  'arrow.up.right': 'arrow-outward',
  'arrow.right': 'arrow-forward',
  'arrow.up': 'arrow-upward',
  'bolt.fill': 'bolt',
  atom: 'hub',
  'puzzlepiece.fill': 'extension',
  'list.number': 'format-list-numbered',
  'doc.richtext.fill': 'picture-as-pdf',
  circle: 'radio-button-unchecked',
  'info.circle': 'info-outline',
  ellipsis: 'more-horiz',
  checklist: 'checklist',
  'folder.badge.plus': 'create-new-folder',
  'rectangle.portrait.and.arrow.right': 'logout',
  'antenna.radiowaves.left.and.right': 'cell-tower',
  'play.fill': 'play-arrow',
  'pause.fill': 'pause',
  'backward.end.fill': 'skip-previous',
  'forward.end.fill': 'skip-next',
  'gobackward.10': 'replay-10',
  'goforward.10': 'forward-10',
  'music.note.list': 'queue-music',
  'square.3.layers.3d': 'layers',
  'square.and.pencil': 'edit-note',
  'bubble.left.and.bubble.right.fill': 'forum',
  'camera.badge.plus': 'add-a-photo',
} satisfies Record<string, Glyph>;

export type IconSymbolName = keyof typeof glyphs;

type IconSymbolProps = {
  name: IconSymbolName;
  size?: number;
  color?: ColorValue;
  style?: StyleProp<TextStyle>;
};

export function IconSymbol({ name, size = 24, color, style }: IconSymbolProps) {
  // Without its own line height, an icon inside a text would inherit the text's.
  const lineHeight = { lineHeight: size };
  return (
    <MaterialIcons
      // Otherwise screen readers would read the glyph as part of a button's label.
      aria-hidden
      name={glyphs[name]}
      size={size}
      color={color}
      style={[lineHeight, style]}
    />
  );
}
