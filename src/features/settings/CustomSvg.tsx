import Svg, { G, Path } from 'react-native-svg';

const FLAME =
  'M560 96C556 250 720 336 720 512 720 590 690 654 642 692 574 684 532 640 486 602 438 564 388 544 324 546 322 440 396 378 456 310 504 256 548 190 560 96Z';
const TIDE =
  'M104 690C236 548 392 588 512 692S792 808 920 616C900 876 672 910 508 808 404 742 268 698 104 690Z';
const LETTERS = [
  'M72 20v16.5q0 5 5 5h1M68 27.5h10',
  'M84.5 27.5v14M84.5 20.5v.1',
  'M105 18v23.5M105 34.5a7 7 0 1 1-14 0a7 7 0 1 1 14 0',
  'M111.5 34.5h14a7 7 0 1 0-2.3 5.2',
  'M131 27.5l4.5 14l4.5-14l4.5 14l4.5-14',
  'M155 27.5v14M155 20.5v.1',
  'M173 29.7a7 7 0 1 0 0 9.6',
  'M179 18v23.5M188.5 27.5l-9 7.5M183 32.5l6 9',
].join('');

/** The app's logo and name, in one colour. */
export function CustomSvg({ color = '#000000' }: { color?: string }) {
  return (
    <Svg width={192} height={57} viewBox="0 0 192 57">
      <G fill={color} transform="translate(-5.76 -2.48) scale(0.064)">
        <Path d={FLAME} />
        <Path d={TIDE} />
      </G>
      <Path
        d={LETTERS}
        fill="none"
        stroke={color}
        strokeWidth={3.4}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
