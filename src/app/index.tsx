import { Text } from 'react-native';
export default function X() {
  return <Text>潮芯</Text>;
}
