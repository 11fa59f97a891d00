import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { hoy } from '../../../runtime/formato/fecha';
import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { type Activacion, ponerActivacion, state } from '../estado';
import { esDeHoy, type Sesion } from '../sesion';

const activaEnDispositivo = (mensaje_estado: string): Activacion => ({
  clase_activa: true,
  es_offline: true,
  abierta_aqui: Date.now(),
  puede_activar: false,
  hora_activacion: formatearHoraCorta(enLaEscuela()),
  mensaje_estado,
});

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

/** Gives the record of a class that is activated on this device alone. Only one of today takes marks then. */
export const activacionEnDispositivo = (sesion: Sesion, mensaje: string): Activacion =>
  esDeHoy(sesion) ? activaEnDispositivo(mensaje) : DE_OTRO_DIA;

/** Has a class take marks without the server, unless the server has said before how the class stands. */
export function abrirSinServidor(sesion: Sesion): void {
  const { estaActiva, estadoLista } = sesion.clase;
  if (state.estadoActivacion) return;
  const concluyo = sesion.fecha < hoy() || (estadoLista === 'COMPLETADA' && !estaActiva);
  ponerActivacion(
    concluyo
      ? CONCLUIDA
      : activacionEnDispositivo(sesion, 'Modo offline activo: Pase de lista habilitado en tu dispositivo localmente.'),
  );
}
