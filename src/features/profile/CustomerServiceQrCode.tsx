import { Image } from 'expo-image';

import { CUSTOMER_SERVICE_CODE_URL } from '@/settings';
import { Touchable } from '@/ui/Touchable';

interface CustomerServiceQrCodeProps {
  size: number;
  onSave: (url: string) => Promise<void>;
}

/** The QR code of the customer service, to scan with WeChat. A long press saves the image. */
export function CustomerServiceQrCode({ size, onSave }: CustomerServiceQrCodeProps) {
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel="潮芯客服二维码"
      accessibilityHint="长按保存"
      pressedOpacity={1}
      delayLongPress={500}
      longPressLabel="保存"
      onLongPress={() => void onSave(CUSTOMER_SERVICE_CODE_URL)}
    >
      <Image
        source={{ uri: CUSTOMER_SERVICE_CODE_URL }}
        contentFit="contain"
        draggable={false}
        style={{ width: size, height: size }}
      />
    </Touchable>
  );
}
