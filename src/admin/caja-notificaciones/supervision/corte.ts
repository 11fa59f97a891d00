import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { decirError } from '../../../runtime/avisos/decir-error';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { conEspera, mensajeDe } from '../../../runtime/controles';
import { botonPorId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { type Envio, enviarUnaVez, estaSinNoticia } from '../../../runtime/una-vez/enviar';
import { ejecutarCorte } from '../../comun/datos/avisos-circulares';

const preguntar = (corte: Envio) =>
  confirmar({
    titulo: '¿Deseas ejecutar el corte de inasistencia post-tolerancia ahora?',
    contenido: html`<ul class="grid gap-2 text-start">
      <li>• Se enviará notificación Push Web y Móvil a los tutores de alumnos sin registro de entrada.</li>
      <li>• Se enviará WhatsApp a los teléfonos registrados.</li>
      <li>• Se registrará la alerta en las bandejas de Servicios Escolares (Rol 2) y Dirección (Rol 3).</li>
      ${estaSinNoticia(corte) ? html`<li class="text-bad-ink">• No se sabe si salió el corte anterior: a quien ya avisó puede llegarle dos veces.</li>` : ''}
    </ul>`,
    confirmar: 'Sí, ejecutar corte',
    tono: 'precaucion',
  });

async function ejecutar(corte: Envio): Promise<void> {
  try {
    const hecho = await enviarUnaVez(corte);
    await abrirDialogo({
      icono: 'success',
      titulo: 'Corte de tolerancia',
      texto: hecho || 'Corte de tolerancia procesado con éxito.',
    });
  } catch (error) {
    await decirError(`Error ejecutando corte de tolerancia: ${mensajeDe(error)}`);
  }
}

/** Lets a button tell families of students who haven't come once their tolerance is over. */
export function prepararCorte(alTerminar: () => unknown): void {
  const pulsado = botonPorId('btn-corte-tolerancia');
  pulsado.addEventListener('click', async () => {
    const corte = { que: ['corte de tolerancia', enLaEscuela().toDateString()], enviar: ejecutarCorte };
    if (!(await preguntar(corte))) return;
    await conEspera(pulsado, 'Procesando corte...', () => ejecutar(corte));
    alTerminar();
  });
}
