import type { Icono } from '../../estilos/iconos';

interface Insignia {
  nombre: string;
  requisito: string;
  icono: Icono;
  /** Modules that earn the badge. */
  modulos: number[];
}

export const INSIGNIAS: Insignia[] = [
  { nombre: 'Auditor de alerta temprana', requisito: 'Módulos 1 y 2', icono: 'radar', modulos: [1, 2] },
  { nombre: 'Mediador restaurativo con IA', requisito: 'Módulos 3 y 4', icono: 'forum', modulos: [3, 4] },
  { nombre: 'Gestor de permanencia escolar', requisito: 'Módulo 5', icono: 'military_tech', modulos: [5] },
];
