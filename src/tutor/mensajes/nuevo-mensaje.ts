import { decirError } from '../../runtime/avisos/decir-error';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { salidaDe } from '../../runtime/avisos/fallo';
import { mensajeDe } from '../../runtime/controles';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, porId } from '../../runtime/elementos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { ofrecer } from '../../runtime/formulario/opciones';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type Contacto, enviarEnSeguida, escribirCarta } from '../comun/datos/mensajes';
import { idDelHijo } from '../comun/hijo';
import { bandeja, ocupacionDe } from './estado';

export const ofrecerProfesores = (): void =>
  ofrecer(
    porId('select-profesor-modal', HTMLSelectElement),
    bandeja.contactos
      .filter(({ esAnterior }) => !esAnterior)
      .map((uno) => ({ id: uno.id, nombre: `${uno.nombre} (${ocupacionDe(uno)})`, distintivo: uno.correo })),
  );

const avisar = (texto: string) => abrirDialogo({ titulo: 'Atención', texto, icono: 'warning' });

const leerMotivo = (error: unknown) =>
  error instanceof SinRespuesta ? 'Error al enviar el mensaje.' : mensajeDe(error);

/** Prepares the dialog for a letter to any teacher of the child. `alEnviar` opens its conversation. */
export function prepararNuevoMensaje(alEnviar: (profesor: Contacto) => unknown): void {
  const panel = prepararPanel('modal-nuevo-mensaje');
  botonPorId('btn-nuevo-mensaje').addEventListener('click', panel.abrir);
  prepararFormulario('form-nuevo-mensaje', {
    mientras: 'Enviando...',
    conserva: true,
    async guardar({ profesor: elegido, mensaje }) {
      const profesor = bandeja.contactos.find(({ id }) => id === elegido);
      if (!profesor || !mensaje) {
        void avisar(
          profesor ? 'Por favor escribe el mensaje a enviar.' : 'Por favor selecciona un profesor destinatario.',
        );
        return false;
      }
      try {
        await enviarEnSeguida(escribirCarta(profesor, idDelHijo(), mensaje));
      } catch (error) {
        if (salidaDe(error)) throw error;
        void decirError(leerMotivo(error));
        return false;
      }
      porId('modal-textarea-mensaje', HTMLTextAreaElement).value = '';
      panel.cerrar();
      void alEnviar(profesor);
      void abrirDialogo({
        titulo: 'Enviado',
        texto: 'Tu mensaje fue entregado al docente.',
        icono: 'success',
        confirmar: false,
        cierraEn: 1500,
      });
      return true;
    },
  });
}
