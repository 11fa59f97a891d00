import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { alEnviarse } from '../../runtime/pendientes/envios';
import { vigilarPendientes } from '../../runtime/pendientes/vigilar';
import { colaDeRegistros } from '../comun/datos/asistencias';
import { lecturas } from '../comun/datos/avisos';
import { colaDeContacto } from '../comun/datos/contacto';
import { colaDeFoto } from '../comun/datos/foto';
import { colaDeJustificantes } from '../comun/datos/justificaciones';
import { colaDeTutorias } from '../comun/datos/tutoria';
import { actualizarBadgeNotificaciones } from './avisos';

const COLAS = [colaDeRegistros, colaDeContacto, colaDeFoto, colaDeJustificantes, colaDeTutorias];

/** Counts what the student did that has yet to reach the school. Refused entries have been there. */
export const cuantosEsperan = (): number =>
  COLAS.flatMap((cola): { negativa: string }[] => cola.propias()).filter(({ negativa }) => !negativa).length;

/** Flushes the student's outboxes, from whichever page they open next. */
export function enviarPendientes(): void {
  alEnviarse(colaDeRegistros, ({ entregadas }) => {
    if (entregadas.length)
      mostrarNotificacion('¡Asistencias sincronizadas!', 'success', {
        texto: `Se sincronizaron ${entregadas.length} registro(s) pendientes con la escuela.`,
        dura: 4000,
      });
  });
  alEnviarse(lecturas.cola, () => void actualizarBadgeNotificaciones());
  vigilarPendientes([...COLAS, lecturas.cola]);
}
