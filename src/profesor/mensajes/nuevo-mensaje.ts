import { salidaDe } from '../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mensajeDe } from '../../runtime/controles';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, estaAbierto, porId } from '../../runtime/elementos';
import { nombrarGrupo } from '../../runtime/formato/grado';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { ofrecer } from '../../runtime/formulario/opciones';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type Contacto, type Conversacion, claveDe, pedirContactos } from '../comun/datos/mensajes';
import { enviarDesdeFuera } from '../comun/enviar-mensaje';
import { bandeja } from './estado';

const PANEL = 'modal-nuevo';
const FORMULARIO = 'form-nuevo-mensaje';

const leyenda = ({ tutor, sinCuenta, alumno, grado, grupo }: Contacto) =>
  `${tutor} (Tutor de: ${alumno} - ${nombrarGrupo({ grado, grupo })})${sinCuenta ? ', aún sin cuenta' : ''}`;

export async function cargarDirectorio(): Promise<void> {
  try {
    bandeja.contactos = await pedirContactos();
    ofrecer(
      porId('select-destinatario', HTMLSelectElement),
      bandeja.contactos.map((uno) => ({ id: claveDe(uno), nombre: leyenda(uno), distintivo: uno.control })),
    );
  } catch (error) {
    console.warn('[profesor-mensajes] Directorio sin respuesta:', error);
    if (estaAbierto(PANEL))
      mostrarNotificacion('No se pudieron cargar los tutores', 'error', { texto: mensajeDe(error) });
  }
}

const panel = () => prepararPanel(PANEL, () => porId(FORMULARIO, HTMLFormElement).reset());

export function abrirNuevoMensaje(): void {
  panel().abrir();
  if (!bandeja.contactos.length) void cargarDirectorio();
}

export const cerrarNuevoMensaje = () => panel().cerrar();
export const crearNuevoMensaje = () => porId(FORMULARIO, HTMLFormElement).requestSubmit();

/** Wires the form for a message to any guardian. `alEnviar` opens its conversation. */
export function prepararNuevoMensaje(alEnviar: (una: Conversacion) => unknown): void {
  panel();
  botonPorId('nuevo-mensaje').addEventListener('click', abrirNuevoMensaje);
  prepararFormulario(FORMULARIO, {
    mientras: 'Enviando...',
    async guardar({ destinatario, tipo = '', asunto = '', texto }) {
      const contacto = bandeja.contactos.find((uno) => claveDe(uno) === destinatario);
      if (!contacto || !texto) {
        mostrarNotificacion('Selecciona un tutor y escribe un mensaje', 'warning');
        return false;
      }
      const { idTutor, idAlumnado } = contacto;
      try {
        await enviarDesdeFuera({ idTutor, idAlumnado, tipo, asunto, texto }, bandeja.hilos);
      } catch (error) {
        if (salidaDe(error)) throw error;
        mostrarNotificacion(error instanceof SinRespuesta ? 'Error de conexión' : mensajeDe(error), 'error');
        return false;
      }
      mostrarNotificacion('Mensaje enviado exitosamente', 'success');
      cerrarNuevoMensaje();
      void alEnviar({ idTutor, idAlumnado });
      return true;
    },
  });
}
