/*
 * Fills the panel of students who are at school but not in the open class. `abrirRadarEvasion`
 * takes the open session and passes it to `cargar`, which asks the server and draws the students,
 * a notice that there are none, or an error with a retry. The session goes along so that an answer
 * arriving after a change of class is dropped.
 */
import { html, nothing, render } from 'lit-html';
import { fallo } from '../../../runtime/avisos/fallo';
import { vacio } from '../../../runtime/avisos/vacio';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { porId } from '../../../runtime/elementos';
import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { icono } from '../../../runtime/icono';
import { type Evasion, pedirEvasiones } from '../../comun/datos/plantel';
import { cambiar } from '../estado';
import { type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { abrirExpediente360 } from './expediente';

/**
 * Without a photo the default picture stands in, and without a tutor's telephone there is no call
 * link.
 */
const evadido = (alumno: Evasion) => html`
  <article class="rounded-control bg-warn-soft p-3">
    <div class="flex items-center gap-3">
      <img class="size-12 rounded-full object-cover" src=${alumno.foto || '/IMG/default-avatar.png'} alt="">
      <div>
        <strong>${alumno.nombre_completo}</strong>
        <p class="text-sm">Matrícula: ${alumno.nro_control} • Aula: ${alumno.aula}</p>
        <p class="text-sm font-semibold text-warn-ink">En plantel hace ${alumno.minutos_vagando} min (ingreso: ${formatearHoraCorta(alumno.hora_acceso_plantel)})</p>
      </div>
    </div>
    <div class="mt-2 flex flex-wrap justify-end gap-2">
      ${
        alumno.tutor_telefono
          ? html`<a class="tesmor-btn" href="tel:${alumno.tutor_telefono}">${icono('call')}Llamar tutor</a>`
          : nothing
      }
      <button type="button" class="tesmor-btn" @click=${() => abrirExpediente360(alumno.id_alumnado)}>Ver expediente</button>
    </div>
  </article>`;

const NADIE = vacio({
  icon: icono('check_circle'),
  title: 'Sin alumnos en evasión interna',
  description: 'Todos los alumnos presentes en el plantel que pertenecen a este grupo están en clase.',
});

async function cargar(sesion: Sesion): Promise<void> {
  const lista = porId('radar-evasion-list');
  // Drawn before the request, so an earlier answer doesn't stay on view while this one is awaited.
  render(html`<p role="status">Consultando radar de evasión...</p>`, lista);
  try {
    const evasiones = await pedirEvasiones(sesion);
    // The class may have changed during the wait. Without this check its list and its count would
    // land on the next class.
    if (!sigueAbierta(sesion)) return;
    render(evasiones.length ? evasiones.map(evadido) : NADIE, lista);
    // Writing through `cambiar` makes the rest of the screen follow. An empty list writes 0, which
    // clears an earlier count.
    cambiar().evasiones = evasiones.length;
  } catch (error) {
    console.warn('[Pase de lista] Radar de evasión sin respuesta:', error);
    // A late failure is logged but must not cover the list of another class. The retry keeps the
    // same session.
    if (sigueAbierta(sesion))
      render(
        fallo('Error al cargar datos del radar.', () => cargar(sesion)),
        lista,
      );
  }
}

/** Lists who entered the school today but is not in this class. */
export async function abrirRadarEvasion(): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion) return;
  // The panel opens before the answer comes, so that the waiting message is seen. With no open
  // session it stays closed.
  prepararPanel('modal-radar-evasion').abrir();
  await cargar(sesion);
}
