/*
 * Checks that turning push on registers the device whatever the push service does, and that
 * signing out ends the subscription. Permission, fetch and the service worker are replaced by
 * stubs, and `sent` collects each request so that the tests can look at the address the server was
 * given.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { logout } from '../../data/api/account';
import { enablePushChannel } from './push';

const KEY = 'BOw';
const REAL = { endpoint: 'https://avisos.example/uno', keys: { p256dh: 'a', auth: 'b' } };
/**
 * Has to match the address that push.ts builds from the app's origin and the encoded email, in
 * which "@" becomes "%40".
 */
const PLACEHOLDER = 'https://velmar.tesmor.example/webpush/browser/ana%40velmar.example';

const unsubscribe = vi.fn();
const subscription = { toJSON: () => REAL, options: { applicationServerKey: null }, unsubscribe };
const subscribe = vi.fn();
const getSubscription = vi.fn();
const sent: { path: string; body: unknown }[] = [];

/**
 * Answers each request with the same body, whatever its path. A request without a body is recorded
 * as null.
 */
function browserWith(permission: NotificationPermission, publicKey: string) {
  vi.stubGlobal('Notification', { permission });
  vi.stubGlobal('fetch', async (path: string, { body }: RequestInit) => {
    sent.push({ path, body: JSON.parse(String(body ?? 'null')) });
    return Response.json({ success: true, data: { vapidPublicKey: publicKey } });
  });
}

beforeEach(() => {
  // Empties the shared array in place, since the stubbed fetch keeps pushing to this one.
  sent.length = 0;
  getSubscription.mockResolvedValue(null);
  const active = { scriptURL: `${location.origin}/service-worker.js`, postMessage: () => undefined };
  const registration = { active, pushManager: { subscribe, getSubscription } };
  vi.stubGlobal('PushManager', class {});
  Object.assign(navigator, {
    serviceWorker: { getRegistration: async () => registration, addEventListener: () => undefined },
  });
});

// The worker was assigned to `navigator` directly, not through `stubGlobal`, so it has to be
// removed by hand.
afterEach(() => {
  Reflect.deleteProperty(navigator, 'serviceWorker');
});

// Only a real subscription gives true; the other three cases still register, under the placeholder
// address.
test.each([
  ['a push service', KEY, async () => subscription, true, REAL.endpoint],
  ['no push service', KEY, () => Promise.reject(new Error('push service not available')), false, PLACEHOLDER],
  ['one that never answers', KEY, () => new Promise(() => undefined), false, PLACEHOLDER],
  ['a server without a key', '', async () => subscription, false, PLACEHOLDER],
])(
  'with %s the device is registered, and the person learns what to expect',
  async (_, key, answer, isActive, endpoint) => {
    vi.useFakeTimers();
    browserWith('granted', key);
    subscribe.mockImplementation(answer);
    const enabled = enablePushChannel('ana@velmar.example');
    // The time must pass before `enabled` is awaited: the service that never answers is given up
    // only after the full 10 seconds, and fake timers don't advance by themselves.
    await vi.advanceTimersByTimeAsync(10_000);
    expect(await enabled).toBe(isActive);
    expect(sent.at(-1)).toMatchObject({ path: '/api/velmar/push/subscribe', body: { endpoint } });
  },
);

// Permission is settled before the key is requested, so not even that request may be made.
test('who says no to notices sends nothing', async () => {
  browserWith('denied', KEY);
  await expect(enablePushChannel('ana@velmar.example')).rejects.toThrow('Permiso de notificaciones denegado');
  expect(sent).toEqual([]);
});

test('who signs out leaves no subscription to the phone’s next user', async () => {
  browserWith('granted', KEY);
  // Overrides the null from `beforeEach`, so that there is a subscription to end.
  getSubscription.mockResolvedValue(subscription);
  await logout();
  expect(unsubscribe).toHaveBeenCalledOnce();
});
