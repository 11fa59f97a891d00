import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { type Activacion, ponerActivacion, state } from '../estado';
import { esDeHoy, type Sesion } from '../sesion';

const activaEnDispositivo = (mensaje_estado: string): Activacion => ({
  clase_activa: true,
  es_offline: true,
  puede_activar: false,
  hora_activacion: formatearHoraCorta(new Date()),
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

/** How a class opens for marks on this device alone. Only today's can. */
export const activacionEnDispositivo = (sesion: Sesion, mensaje: string): Activacion =>
  esDeHoy(sesion) ? activaEnDispositivo(mensaje) : DE_OTRO_DIA;

/** The roll goes on without the server. What the server has said of this class holds until it says something else. */
export function abrirSinServidor(sesion: Sesion): void {
  const { clase_activa, estado_lista } = sesion.clase;
  if (state.estadoActivacion) return;
  ponerActivacion(
    estado_lista === 'COMPLETADA' && !clase_activa
      ? CONCLUIDA
      : activacionEnDispositivo(sesion, 'Modo offline activo: Pase de lista habilitado en tu dispositivo localmente.'),
  );
}
