import { insignias } from '../../runtime/insignia';

export const PENDIENTE = 'Pendiente';

export const insigniaDeEstado = insignias({
  PENDIENTE: [PENDIENTE, 'warn'],
  APROBADA: ['Aprobada', 'ok'],
  RECHAZADA: ['Rechazada', 'bad'],
});
