// @vitest-environment jsdom
import { createRoot } from 'react-dom/client';
import { Text } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { SheetLayer } from './SheetLayer';

test.each([
  ['Escape', () => document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }))],
  ['the back button', () => window.dispatchEvent(new PopStateEvent('popstate'))],
])('%s closes a sheet from the moment it is in the page, also on a slow phone', async (_, press) => {
  const close = vi.fn();
  // Its first effects only run after this.
  const drawn = new Promise<void>((resolve) => {
    new MutationObserver((_, watcher) => {
      if (!document.body.textContent?.includes('Compartir')) return;
      watcher.disconnect();
      press();
      resolve();
    }).observe(document.body, { childList: true, subtree: true });
  });
  const root = createRoot(document.createElement('div'));
  root.render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <SheetLayer visible travel={400} onClose={close}>
        {() => <Text>Compartir</Text>}
      </SheetLayer>
    </SafeAreaInsetsContext>,
  );
  await drawn;
  root.unmount();
  expect(close).toHaveBeenCalledOnce();
});
