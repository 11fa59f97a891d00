import { html } from 'lit-html';
import { mostrarEspera } from '../../../runtime/avisos/carga';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { contar, enumerar } from '../../../runtime/formato/texto';
import { negativaDe } from '../../../runtime/pendientes/negativa';
import { prepararBorrador } from '../../comun/borrador';
import { despacharAviso } from '../../comun/datos/avisos-circulares';
import type { AlumnoEnRiesgo } from '../../comun/datos/monitoreo';
import { campoDelMensaje, leerMensaje } from './mensaje';

const borrador = prepararBorrador();

/** Whose guardians have a text already: when its sending broke off, the next try goes to the others. */
let entrega = { mensaje: '', avisados: new Set<string>() };

/** Tells them one by one, until nobody answers any more. Gives whether another try could reach nobody else. */
async function enviarATodos(alumnos: AlumnoEnRiesgo[]): Promise<boolean> {
  const avance = document.createElement('p');
  const terminar = mostrarEspera('Despachando alerta...', avance);
  const { mensaje, avisados } = entrega;
  let estanDecididos = true;
  try {
    for (const [lugar, { control }] of alumnos.entries()) {
      avance.textContent = `${lugar + 1} de ${alumnos.length}`;
      if (!control || avisados.has(control)) continue;
      const { aceptada, estado } = await despacharAviso({
        rolDestino: 'TUTOR',
        idDestino: control,
        tipo: 'EWS_ALERTA_RIESGO',
        titulo: 'Aviso de seguimiento escolar',
        mensaje,
        prioridad: 'high',
        enviarWhatsApp: true,
      });
      if (aceptada) avisados.add(control);
      else if (!negativaDe(estado)) estanDecididos = false;
    }
    return estanDecididos;
  } catch (error) {
    console.warn('[Monitoreo] Aviso a tutores interrumpido:', error);
    return false;
  } finally {
    terminar();
  }
}

const nombrar = ({ nombre, control }: AlumnoEnRiesgo) => (control ? nombre : `${nombre} (sin número de control)`);

/** Sends one message to the guardians of each of these students. */
export async function notificarTutoresDe(alumnos: AlumnoEnRiesgo[]): Promise<void> {
  const { valor: mensaje } = await abrirDialogo({
    titulo: 'Notificar a tutores de esta lista',
    contenido: html`
      <p class="mb-3">Se avisará a los tutores de ${contar(alumnos.length, 'alumno', 'alumnos')}: ${enumerar(alumnos.map(({ nombre }) => nombre))}.</p>
      ${campoDelMensaje(borrador)}`,
    confirmar: 'Despachar alerta masiva',
    cancelar: 'Cancelar',
    alConfirmar: leerMensaje,
  });
  if (!mensaje) return;
  if (mensaje !== entrega.mensaje) entrega = { mensaje, avisados: new Set() };
  const { avisados } = entrega;
  const estanDecididos = await enviarATodos(alumnos);
  const faltan = alumnos.filter(({ control }) => !avisados.has(control));
  if (estanDecididos && avisados.size) {
    borrador.olvidar();
    entrega = { mensaje: '', avisados: new Set() };
  }
  const cuantos = `Se avisó a los tutores de ${alumnos.length - faltan.length} de ${alumnos.length} alumnos.`;
  await abrirDialogo({
    icono: faltan.length ? 'warning' : 'success',
    titulo: avisados.size ? '¡Alerta despachada!' : 'No se pudo enviar la alerta.',
    texto: faltan.length ? `${cuantos} Faltan: ${faltan.map(nombrar).join(', ')}.` : cuantos,
  });
}
