import type { Icono } from '../../estilos/iconos';
import type { Semaforo } from './puntaje';

/** Look of each light, which never rests on its colour alone. */
export const INSIGNIAS: Record<Semaforo, { clase: string; icono: Icono; nivel: string }> = {
  ROJO: { clase: 'badge-sem-rojo', icono: 'error', nivel: 'Crítico' },
  NARANJA: { clase: 'badge-sem-naranja', icono: 'warning', nivel: 'Alto' },
  AMARILLO: { clase: 'badge-sem-amarillo', icono: 'notifications', nivel: 'Moderado' },
  VERDE: { clase: 'badge-sem-verde', icono: 'check_circle', nivel: 'Bajo' },
};
