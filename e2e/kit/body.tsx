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
  const note =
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
        onReady={note('ready')}
        onSelectionChange={note('selection')}
        onTabChange={note('tab')}
        onLocate={note('locate')}
        onImageTap={note('image')}
        onGalleryDrag={note('drag')}
        onOpenExternalUrl={note('link')}
        onExpandChange={note('expand')}
        onPlaceholderTap={note('placeholder')}
      />
    </ScrollView>
  );
}
