declare const self: ServiceWorkerGlobalScope;

interface Pulse {
  title: string;
  body: string;
  tag: string;
  url: string;
  accionSugerida: unknown;
}

/** Options that browsers with push understand, and the type library doesn't know. */
interface NoticeOptions extends NotificationOptions {
  renotify: boolean;
}

const DEFAULTS: Pulse = {
  title: 'Velmar Quellin',
  body: 'Tienes un pulso proactivo en tu agenda ejecutiva.',
  tag: 'velmar-quellin-pulse',
  url: './?quellin=1',
  accionSugerida: null,
};

function readPulse(text: string | undefined): Partial<Pulse> {
  if (!text) return {};
  try {
    const data: unknown = JSON.parse(text);
    if (data && typeof data === 'object') return data;
  } catch {
    // plain text
  }
  return { body: text };
}

/** Lists the app's own windows: on a school's origin portals may be open too. */
async function companionWindows(): Promise<readonly WindowClient[]> {
  const windows = await self.clients.matchAll({ type: 'window', includeUncontrolled: true });
  return windows.filter(({ url }) => url.startsWith(self.registration.scope));
}

export async function tellWindows(message: { type: string; version?: string }): Promise<void> {
  for (const window of await companionWindows()) window.postMessage(message);
}

export async function showPulse(text: string | undefined): Promise<void> {
  const { title, body, tag, url, accionSugerida } = { ...DEFAULTS, ...readPulse(text) };
  const options: NoticeOptions = {
    body,
    icon: './icon-192.png',
    badge: './icono_velmar.png',
    tag: tag || DEFAULTS.tag,
    renotify: true,
    data: { url: url || DEFAULTS.url, accionSugerida },
  };
  await self.registration.showNotification(title, options);
}

export async function openFromNotice({ notification }: NotificationEvent): Promise<void> {
  notification.close();
  const { url = DEFAULTS.url, accionSugerida = null }: Partial<Pulse> = notification.data ?? {};
  const [window] = await companionWindows();
  if (!window) {
    await self.clients.openWindow(url);
    return;
  }
  await window.focus().catch(() => undefined);
  window.postMessage({ type: 'VELMAR_QUELLIN_NOTIFICATION_CLICK', url, accionSugerida });
}
