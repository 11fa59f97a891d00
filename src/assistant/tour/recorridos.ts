import type { Recorrido } from './registro';

const en =
  (...fragmentos: string[]) =>
  (ruta: string) =>
    fragmentos.some((fragmento) => ruta.includes(fragmento));

/** The screens' own tours. Their steps come with the card that shows them. */
export const RECORRIDOS: Omit<Recorrido, 'steps'>[] = [
  { id: 'pase-lista', title: 'Pase de lista ágil', pathMatch: en('/profesor/pase-lista') },
  {
    id: 'captura-calificaciones',
    title: 'Captura de calificaciones',
    pathMatch: en('/profesor/captura-calificaciones'),
  },
  { id: 'admin-alumnos', title: 'Gestión integral de alumnos', pathMatch: en('/admin/alumnos') },
  { id: 'admin-cobranza-pago', title: 'Registro de pagos y caja', pathMatch: en('/admin/cobranza/registro-pago') },
  { id: 'admin-estado-cuenta', title: 'Saldos de los alumnos', pathMatch: en('/admin/cobranza/estado-cuenta') },
  {
    id: 'tutor-portal',
    title: 'Monitoreo escolar del tutor',
    pathMatch: en('/tutor/dashboard', '/tutor/estado-cuenta'),
  },
];
