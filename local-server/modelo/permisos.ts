import type { Rol } from './tipos';

export const ROLES: Record<Rol, string> = {
  '1': 'Administrador general',
  '2': 'Control escolar',
  '3': 'Mando directivo',
  '4': 'Docente',
  '5': 'Apoyo / Prefectura',
  '6': 'Control administrativo',
  '7': 'Jefatura de docentes',
  '8': 'Finanzas y tesorería',
  '9': 'Servicio social',
};
