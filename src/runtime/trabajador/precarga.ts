/** The portals' offline copies. Every release changes the number and the date; the pages' cleanup knows the prefix. */
export const CACHE = 'tesmor-pwa-v3.4-20261110';

/** What opens without a network on a device that never visited it. One missing address leaves the whole list out. */
export const PRECARGA: string[] = [
  '/',
  '/index.html',
  '/css/tailwind.css',
  '/js/lib/tesmor-bridge.js',
  '/js/login.js',
  '/js/profesor/pase-lista.js',
  '/js/tesmor-utils.js',
  '/kits/sweetalert2.css',
  '/kits/sweetalert2.js',
  '/kits/webauthn.js',
  '/profesor/pase-lista.html',
];
