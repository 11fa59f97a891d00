import { abrirPestana } from '../../runtime/pestanas';
import { idDe } from '../../runtime/registro';
import { cargarNotificacionesBandeja, marcarTodasNotificacionesLeidas } from './avisos';
import {
  abrirConversacion,
  enviarMensajeChat,
  insertarPlantilla,
  verHistorialAlumno,
  volverAListaMovil,
} from './conversacion';
import { filtrarHilos } from './hilos';
import { abrirNuevoMensaje, cerrarNuevoMensaje, crearNuevoMensaje } from './nuevo-mensaje';

const abrirPorIds = (idTutor: string | number, idAlumnado?: string | number | null) =>
  abrirConversacion({ idTutor: idDe(idTutor), idAlumnado: idDe(idAlumnado) });

const sinEnviar = (hacer: () => unknown) => (evento?: Event) => {
  evento?.preventDefault();
  return hacer();
};

const FUNCIONES = {
  abrirConversacion: abrirPorIds,
  seleccionarChatPorIds: abrirPorIds,
  filtrarHilos,
  enviarMensajeChat: sinEnviar(enviarMensajeChat),
  enviarMensaje: sinEnviar(enviarMensajeChat),
  insertarPlantilla,
  abrirNuevoMensaje,
  cerrarNuevoMensaje,
  crearNuevoMensaje: sinEnviar(crearNuevoMensaje),
  volverAListaMovil,
  verHistorialAlumno,
  cambiarTabModulo: (tab: string) => abrirPestana(tab === 'notificaciones' ? 'view-notificaciones' : 'view-chat'),
  cargarNotificacionesBandeja,
  marcarTodasNotificacionesLeidas,
};

export type FuncionesDeMensajes = typeof FUNCIONES;

export function publicarFunciones(): FuncionesDeMensajes {
  Object.assign(window, FUNCIONES);
  return FUNCIONES;
}
