import { porId } from '../../runtime/elementos';
import { idDe } from '../../runtime/registro';
import { colaDeCartas } from '../comun/datos/mensajes';
import { refrescarConversacion, seleccionarProfesorPorId } from './conversacion';
import { filtrarHilos, refrescarHilos } from './profesores';

const enviar = (formulario: string) => () => porId(formulario, HTMLFormElement).requestSubmit();

const FUNCIONES = {
  cargarHilosYProfesores: refrescarHilos,
  filtrarHilos,
  seleccionarProfesor: ({ Id_Profesor }: { Id_Profesor: string | number }) =>
    seleccionarProfesorPorId(idDe(Id_Profesor)),
  seleccionarProfesorPorId: (id: string | number) => seleccionarProfesorPorId(idDe(id)),
  cargarConversacion: refrescarConversacion,
  enviarMensajeActual: enviar('form-chat'),
  enviarDesdeModal: enviar('form-nuevo-mensaje'),
  sincronizarMensajesPendientes: () => colaDeCartas.enviar(),
};

export type FuncionesDeMensajesDelTutor = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
