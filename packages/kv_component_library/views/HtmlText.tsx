import { useEffect, useRef } from 'react';
import fonts from '#assets/fonts/rest.css?url';
import { dial } from '#native/dial.ts';
import styles from './HtmlText.module.css';

interface Props {
  /** HTML from a service. */
  html: string;
  /** Name for screen readers. */
  title: string;
  /** Whether paragraphs have small margins. */
  isNotice?: boolean;
  /**
   * Called when the user taps a link to a web page. In Safari, the link opens in a new tab without this call.
   * Phone numbers open the dialler, links within the text scroll, and all other links do nothing.
   */
  onLink?(url: string): void;
  /** Called when the text is visible. Pictures may still be loading. */
  onLoad?(): void;
}

/**
 * Allows only frames with https URLs, because phones would open other apps for frames with their URLs,
 * without a tap. Also blocks scripts in new windows.
 */
const framesPolicy =
  '<meta http-equiv="Content-Security-Policy" content="frame-src https:; script-src \'none\'">';

const head = `<!DOCTYPE html>
${framesPolicy}
<meta name="viewport" content="width=device-width,initial-scale=1">
<style>
  html { overflow: auto hidden; color-scheme: only light }
  body { display: flow-root; margin: 0; word-break: break-word }
  body { font-family: Noto_Sans_SC_rest, 'PingFang SC', sans-serif }
  img, video, table { max-width: 100%; height: auto }
  .ql-align-center { text-align: center }
</style>`;

const noticeStyle = '<style>p { margin-block: .1rem }</style>';

/**
 * Shows HTML that was written outside the app, in a frame as high as its content. The frame can't run
 * scripts, so the app may safely access it to measure its height and to handle its links.
 */
export function HtmlText({ html, title, isNotice = false, onLink, onLoad }: Props) {
  const size = useRef<ResizeObserver>(null);
  useEffect(() => () => size.current?.disconnect(), []);

  function fillFrame(frame: HTMLIFrameElement) {
    size.current?.disconnect();
    const content = frame.contentDocument;
    if (!content) return;
    // Insert the text only after the frame has loaded. Otherwise the load event would wait for the text's
    // pictures, perhaps forever.
    const text = content.createElement('template');
    text.innerHTML = html;
    prepareLinks(text.content);
    content.body.replaceChildren(text.content);
    content.head.append(Object.assign(content.createElement('link'), { rel: 'stylesheet', href: fonts }));
    const fit = () => {
      frame.style.height = `${content.body.scrollHeight}px`;
      // On a desktop, a wide table causes a horizontal scroll bar, which needs additional height.
      const bar = frame.clientHeight - content.documentElement.clientHeight;
      if (bar) frame.style.height = `${frame.clientHeight + bar}px`;
    };
    // In a frame of its own, because WebKit reports an endless loop if a size changes inside a
    // `ResizeObserver`.
    size.current = new ResizeObserver(() => requestAnimationFrame(fit));
    size.current.observe(content.body);
    content.addEventListener('click', (event) => {
      const address = (event.target as Element).closest?.('a, area')?.getAttribute('href');
      if (!address) return;
      event.preventDefault();
      // `replace` adds no entry to the browser's history.
      if (address.startsWith('about:')) content.location.replace(address);
      else if (/^tel:/i.test(address)) dial(address);
      else onLink?.(address);
    });
  }

  return (
    <iframe
      key={html}
      title={title}
      className={styles.frame}
      sandbox="allow-same-origin allow-popups allow-popups-to-escape-sandbox"
      srcDoc={isNotice ? head + noticeStyle : head}
      onLoad={(event) => {
        fillFrame(event.currentTarget);
        onLoad?.();
      }}
    />
  );
}

/**
 * Makes links work without listeners, because WebKit runs none in a frame without scripts, not even those of
 * the app. Web pages and phone numbers open outside the frame. All other links are removed.
 */
function prepareLinks(text: DocumentFragment): void {
  for (const base of text.querySelectorAll('base')) base.remove();
  for (const frame of text.querySelectorAll('iframe')) frame.setAttribute('sandbox', '');
  // An SVG animation can change the URL of its links later.
  for (const link of text.querySelectorAll('svg a')) link.replaceWith(...link.childNodes);
  for (const link of text.querySelectorAll('a, area')) {
    const address = link.getAttribute('href') ?? '';
    link.removeAttribute('target');
    if (address.startsWith('#')) {
      link.setAttribute('href', `about:srcdoc${address}`);
    } else if (/^(https?:\/\/|tel:)/i.test(address)) {
      link.setAttribute('target', '_blank');
      link.setAttribute('rel', 'noopener');
    } else {
      link.removeAttribute('href');
    }
  }
}
