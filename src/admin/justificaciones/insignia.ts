import { insignias } from '../../runtime/insignia';

export const PENDIENTE = 'Pendiente';

/** Badge for the state of a justification. */
export const insigniaDeEstado = insignias({
  PENDIENTE: [PENDIENTE, 'warn'],
  APROBADA: ['Aprobada', 'ok'],
  RECHAZADA: ['Rechazada', 'bad'],
});
