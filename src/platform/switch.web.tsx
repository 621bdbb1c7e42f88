import { Switch as WebSwitch, type SwitchProps } from 'react-native';

/** react-native-web has a separate prop for the thumb colour of a switch that is on. */
export function Switch({ thumbColor, ...props }: SwitchProps) {
  const thumb = { thumbColor, activeThumbColor: thumbColor };
  return <WebSwitch {...props} {...thumb} />;
}
