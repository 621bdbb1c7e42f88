import { Switch as WebSwitch, type SwitchProps } from 'react-native';

/** In a browser a switch that is on has a colour of its own for the thumb. */
export function Switch({ thumbColor, ...props }: SwitchProps) {
  const thumb = { thumbColor, activeThumbColor: thumbColor };
  return <WebSwitch {...props} {...thumb} />;
}
