/** The portals' offline copies. Every release changes the number and the date; the pages' cleanup knows the prefix. */
export const CACHE = 'tesmor-pwa-v3.4-20261110';

/** What opens without a network on a device that never visited it. One missing address leaves the whole list out. */
export const PRECARGA: string[] = [
  '/',
  '/IMG/LOGO.png',
  '/IMG/Logo_Principal.png',
  '/IMG/iconos.svg',
  '/IMG/logo-tesmor.png',
  '/alumnos/dashboard.html',
  '/components/alumno-sidebar.html',
  '/components/sidebar-profesor.html',
  '/css/login.css',
  '/css/tesmor-floating-ui.css',
  '/css/tesmor.css',
  '/fuentes/atkinson-hyperlegible-next-latin.woff2',
  '/index.html',
  '/js/alumno/alumno-layout.js',
  '/js/layout-common.js',
  '/js/lib/tesmor-bridge.js',
  '/js/login.js',
  '/js/tesmor-auth-client.js',
  '/js/tesmor-biometrics.js',
  '/js/tesmor-utils.js',
  '/kits/sweetalert2.css',
  '/kits/sweetalert2.js',
  '/kits/webauthn.js',
  '/manifest-alumno.webmanifest',
  '/manifest-tutor.webmanifest',
  '/manifest.json',
  '/profesor/dashboard.html',
  '/tutor/dashboard.html',
];
