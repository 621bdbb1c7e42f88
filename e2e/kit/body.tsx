// The article's body page, controlled by the browser tests.
import { useEffect, useRef } from 'react';
import { ScrollView } from 'react-native';

import {
  ArticleBodyWebView,
  type ArticleBodyHandle,
} from '@/features/reader/body/ArticleBodyWebView';
import type { BodyCommand } from '@/features/reader/body/protocol';

declare global {
  interface Window {
    bodyPage: { send: (command: BodyCommand) => void; events: unknown[][] };
  }
}

export default function BodyPage() {
  const body = useRef<ArticleBodyHandle>(null);
  useEffect(() => {
    window.bodyPage = { send: (command) => body.current?.send(command), events: [] };
  }, []);
  const recordEvent =
    (name: string) =>
    (...values: unknown[]) =>
      void window.bodyPage.events.push([name, ...values]);
  return (
    <ScrollView contentContainerStyle={{ padding: 16 }}>
      <ArticleBodyWebView
        ref={body}
        descriptionHtml="<p>导语</p>"
        initialTab={0}
        contentSettled
        onReady={recordEvent('ready')}
        onSelectionChange={recordEvent('selection')}
        onTabChange={recordEvent('tab')}
        onLocate={recordEvent('locate')}
        onImageTap={recordEvent('image')}
        onGalleryDrag={recordEvent('drag')}
        onOpenExternalUrl={recordEvent('link')}
        onExpandChange={recordEvent('expand')}
        onPlaceholderTap={recordEvent('placeholder')}
      />
    </ScrollView>
  );
}
