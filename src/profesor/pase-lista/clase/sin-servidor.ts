import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { hoy } from '../../../runtime/formato/fecha';
import { formatearHoraCorta, minutosDelDia } from '../../../runtime/formato/hora';
import { apuntarApertura } from '../../comun/apertura';
import type { ClaseDelDia } from '../../comun/datos/clases';
import { type Activacion, ponerActivacion, state } from '../estado';
import { esDeHoy, type Sesion } from '../sesion';

const DE_OTRO_DIA: Activacion = {
  clase_activa: false,
  es_offline: true,
  puede_activar: false,
  motivo_bloqueo: 'FECHA_DISTINTA',
};

const CONCLUIDA: Activacion = {
  clase_activa: false,
  clase_cerrada: true,
  es_offline: true,
  puede_activar: false,
  motivo_bloqueo: 'CERRADA',
};

/** Gives the record of a class that is open on this device alone, since now or `desde`. Only one of today takes marks then. */
export const activacionEnDispositivo = (sesion: Sesion, desde?: number): Activacion =>
  esDeHoy(sesion)
    ? {
        clase_activa: true,
        es_offline: true,
        puede_activar: false,
        hora_activacion: formatearHoraCorta(enLaEscuela(desde)),
      }
    : DE_OTRO_DIA;

/** Minutes before a class from which its teacher may open it. */
const ANTES = 10;

const esSuHora = ({ inicio, fin }: ClaseDelDia): boolean => {
  const minuto = minutosDelDia(enLaEscuela());
  return minutosDelDia(inicio) - ANTES <= minuto && minuto < minutosDelDia(fin);
};

/**
 * Has a class take marks without the server, unless the server has said before how the class stands. At its hour it is given from
 * then on; whoever looks at it earlier or later only reads.
 */
export async function abrirSinServidor(sesion: Sesion, desde?: number): Promise<void> {
  const { estaActiva, estadoLista } = sesion.clase;
  if (state.estadoActivacion) return;
  const concluyo = sesion.fecha < hoy() || (estadoLista === 'COMPLETADA' && !estaActiva);
  ponerActivacion(concluyo ? CONCLUIDA : activacionEnDispositivo(sesion, desde));
  if (state.claseActiva && !estaActiva && esSuHora(sesion.clase)) await apuntarApertura(sesion);
}
