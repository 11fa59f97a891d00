// What the scripts publish for the whole page, and what the build writes in.
import type { TesmorBridge } from './runtime/tesmor-bridge/bridge';
import type { escapeHtml } from './runtime/tesmor-utils/text';

declare global {
  /** Changes with the icons' sprite. */
  const VERSION_ICONOS: string;

  interface Window {
    escapeHtml: typeof escapeHtml;
    /** Absent on pages that do not load the native-shell bridge. */
    TesmorBridge?: TesmorBridge;
  }
}
