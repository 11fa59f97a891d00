/**
 * Pages that open without a network on a device that never visited them: those of the portals that it uses, and those
 * at the root everywhere. The build adds all that they load.
 */
export const PRECARGA: string[] = [
  '/',
  '/alumnos/configuracion.html',
  '/alumnos/credencial-qr.html',
  '/alumnos/dashboard.html',
  '/alumnos/escaner.html',
  '/alumnos/ews-soporte.html',
  '/alumnos/incidencias.html',
  '/alumnos/justificaciones.html',
  '/alumnos/mentalidad.html',
  '/alumnos/notificaciones.html',
  '/alumnos/salud-bienestar.html',
  '/alumnos/simulador-feed.html',
  '/alumnos/tecnicas-estudio.html',
  '/index.html',
  '/profesor/alumnos.html',
  '/profesor/asistencia.html',
  '/profesor/bitacora.html',
  '/profesor/calendario.html',
  '/profesor/captura-calificaciones.html',
  '/profesor/dashboard.html',
  '/profesor/horario.html',
  '/profesor/login.html',
  '/profesor/mensajes.html',
  '/profesor/notificaciones.html',
  '/profesor/pantalla-qr.html',
  '/profesor/pase-lista.html',
  '/profesor/perfil.html',
  '/profesor/reporte-asistencia.html',
  '/profesor/tutorados.html',
  '/tutor/agregar-hijo.html',
  '/tutor/clases.html',
  '/tutor/dashboard.html',
  '/tutor/estado-cuenta.html',
  '/tutor/login.html',
  '/tutor/mensajes.html',
  '/tutor/notificaciones.html',
  '/tutor/notifications.html',
  '/tutor/preferences.html',
  '/tutor/registro.html',
];

/** Files that these pages name and do without until there is a network: a phone need not fetch them ahead of time. */
export const SOLO_CON_RED: string[] = [
  // Half a megabyte for browsers that can't read codes by themselves
  '/kits/scanner.js',
  // Shows people round at their first visit, or at the next one
  '/kits/driver.js',
  '/js/tesmor-tour.js',
  // Answers nobody without a network
  '/js/tesmor-chat-assistant.js',
  // Nobody pays without a network
  '/kits/stripe.js',
  // Letters that hardly a Spanish name has
  '/fuentes/atkinson-hyperlegible-next-latin.woff2',
  '/fuentes/atkinson-hyperlegible-next-latin-ext.woff2',
  // Staff pages, which share the teachers' frame
  '/components/sidebar-admin.html',
  '/js/tesmor-permissions.js',
  // The icon of notices
  '/img/icons/icon-192x192.png',
];
