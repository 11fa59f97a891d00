/** What the Windows app may tell a page before its scripts run. */
export interface EntornoEscritorio {
  apiBaseUrl?: string;
  tenantId?: string;
  tenantName?: string;
  tenantDomain?: string;
  isEnrolled?: boolean;
}

/** Messages between a page and the Windows app. */
export interface CanalEscritorio {
  postMessage(mensaje: object): void;
  addEventListener(tipo: 'message', oyente: (evento: { data: unknown }) => void): void;
  removeEventListener(tipo: 'message', oyente: (evento: { data: unknown }) => void): void;
}

declare global {
  var __TESMOR_DESKTOP_ENV__: EntornoEscritorio | undefined;
  /** The browser's own object, where the Windows app hangs its channel. */
  var chrome: { webview?: CanalEscritorio } | undefined;
}

export const canalEscritorio = (): CanalEscritorio | undefined => globalThis.chrome?.webview;
