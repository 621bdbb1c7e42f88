/** Drawings made of shapes: icons, small pictures and grounds. */
export { default as Svg, Circle, Ellipse, G, Path, Rect, Text as SvgText } from 'react-native-svg';
