import { LoadingHud } from './LoadingHud';
import { useToastStore } from './toast';

export function ToastRoot() {
  const { visible, type, text, autoHideDelay, messageId } = useToastStore();

  const hideThisMessage = () => {
    const current = useToastStore.getState();
    if (current.messageId === messageId) current.hide();
  };

  return (
    <LoadingHud
      key={messageId}
      visible={visible}
      type={type}
      text={text}
      autoHideDelay={autoHideDelay}
      onAutoHide={hideThisMessage}
    />
  );
}
