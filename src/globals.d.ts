// What the scripts publish for the whole page, and what the build writes in.
import type { isNativeHost } from './runtime/direcciones/anfitrion';
import type { clienteDeSesion } from './runtime/sesion/cliente';
import type { TesmorBridge } from './runtime/tesmor-bridge/bridge';
import type { escapeHtml } from './runtime/tesmor-utils/text';

declare global {
  /** Changes with the icons' sprite. */
  const VERSION_ICONOS: string;

  interface Window {
    /** The bridge has wrapped `fetch`. */
    _tesmorBridgeFetchInstalled?: boolean;
    /** The runtime utilities have run on this page. */
    _tesmorFetchInterceptorInstalled?: boolean;
    escapeHtml: typeof escapeHtml;
    getTesmorApiBaseUrl: () => string;
    isNativeAppHost: typeof isNativeHost;
    isNativeHost: typeof isNativeHost;
    isNativeShell: typeof isNativeHost;
    TESMOR_API_BASE_URL: string;
    /** On the sign-in pages only. */
    TesmorAuthClient?: typeof clienteDeSesion;
    /** Absent on pages that do not load the native-shell bridge. */
    TesmorBridge?: TesmorBridge;
  }
}
