import { BRIDGE_HELLO } from '@/platform/web-page-bridge';

/**
 * Lets the frame around a page run scripts in it, as a phone's web view can in any page. Only pages
 * that stand for outside ones carry it: in a browser nothing else could reach into them.
 */
export const ACCEPT_SCRIPTS = `<script>
addEventListener('message', ({ source, data, ports: [port] }) => {
  if (source !== parent || data !== '${BRIDGE_HELLO}' || !port) return;
  window.ReactNativeWebView = { postMessage: (text) => port.postMessage(String(text)) };
  port.onmessage = ({ data: code }) => {
    const script = document.createElement('script');
    script.textContent = code;
    document.documentElement.append(script);
    script.remove();
  };
});
</script>`;
