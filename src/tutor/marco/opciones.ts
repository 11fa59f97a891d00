import type { Menu } from '../../shell/menu/opciones';

export const MENU_TUTOR: Menu = [
  { texto: 'Inicio', icono: 'home', href: '/tutor/dashboard.html' },
  { texto: 'Clases y profesores', icono: 'school', href: '/tutor/clases.html' },
  { texto: 'Mensajes', icono: 'mail', href: '/tutor/mensajes.html', ayuda: 'Mensajes con profesores' },
  { texto: 'Estado de cuenta', icono: 'payments', href: '/tutor/estado-cuenta.html' },
  {
    texto: 'Notificaciones',
    icono: 'notifications',
    href: '/tutor/notificaciones.html',
    ayuda: 'Buzón de notificaciones',
    contador: 'nav-tutor-notif-badge',
  },
  { texto: 'Preferencias', icono: 'tune', href: '/tutor/preferences.html' },
];
