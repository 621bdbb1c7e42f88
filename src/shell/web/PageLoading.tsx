import { ActivityIndicator, type ColorValue, View } from 'react-native';

type PageLoadingProps = { color: ColorValue; background: ColorValue };

/** Covers a web page until it has loaded. */
export function PageLoading({ color, background }: PageLoadingProps) {
  return (
    <View style={{ flex: 1, justifyContent: 'center', backgroundColor: background }}>
      <ActivityIndicator size="large" color={color} />
    </View>
  );
}
