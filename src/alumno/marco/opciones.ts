import type { Menu } from '../../shell/menu/opciones';

export const MENU_ALUMNO: Menu = [
  { texto: 'Inicio', icono: 'home', href: '/alumnos/dashboard.html' },
  {
    texto: 'Notificaciones',
    icono: 'notifications',
    href: '/alumnos/notificaciones.html',
    contador: 'nav-alumno-notif-badge',
  },
  { texto: 'Mi orientación', icono: 'explore', href: '/alumnos/encuesta.html' },
  { texto: 'Técnicas de estudio', icono: 'menu_book', href: '/alumnos/tecnicas-estudio.html' },
  { texto: 'Mentalidad', icono: 'psychology', href: '/alumnos/mentalidad.html' },
  { texto: 'Mentores', icono: 'groups', href: '/alumnos/mentores.html' },
  { texto: 'Salud y bienestar', icono: 'favorite', href: '/alumnos/salud-bienestar.html' },
  { texto: 'TESMOR Velmar', icono: 'star', href: '/velmar/' },
  { texto: 'Justificaciones', icono: 'description', href: '/alumnos/justificaciones.html' },
  { texto: 'Soporte EWS', icono: 'support_agent', href: '/alumnos/ews-soporte.html' },
  { texto: 'Incidencias', icono: 'warning', href: '/alumnos/incidencias.html' },
  { texto: 'Escanear QR', icono: 'qr_code_scanner', href: '/alumnos/escaner.html' },
  { texto: 'Generar QR', icono: 'qr_code_2', href: '/alumnos/credencial-qr.html' },
  { texto: 'Configuración', icono: 'settings', href: '/alumnos/configuracion.html' },
];
