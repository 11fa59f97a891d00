import { html, type TemplateResult } from 'lit-html';
import { barra } from '../../runtime/barra';
import { tiraDeCifras } from '../../runtime/cifras';
import { escribirHora } from '../../runtime/formato/hora-escolar';
import { icono } from '../../runtime/icono';
import { insignia, type Tono } from '../../runtime/insignia';
import { direccionDeWhatsApp } from '../../runtime/whatsapp';
import type { Clase } from '../comun/datos/clases';
import { retrato } from '../comun/retrato';

/** Percentages of attendance: below the first it is shown as bad, below the second as a warning. */
const BAJA = 75;
const JUSTA = 85;

export const tonoDeAsistencia = (asistencia: number): Tono =>
  asistencia < BAJA ? 'bad' : asistencia < JUSTA ? 'warn' : 'ok';

const COLORES: Record<Tono, string> = { bad: 'text-bad', warn: 'text-warn', ok: 'text-ok', info: 'text-action' };

function asistenciaDe({ asistencia }: Clase): [letrero: TemplateResult, medida: unknown] {
  if (asistencia === undefined) return [insignia('— Asistencia'), ''];
  const tono = tonoDeAsistencia(asistencia);
  return [insignia(`${asistencia}% Asistencia`, tono), barra(asistencia, `mx-4 mb-3 ${COLORES[tono]}`)];
}

const leccion = ({ dia, inicio, fin, aula }: Clase['horario'][number]) => html`
  <li class="flex flex-wrap gap-x-3 py-1"><span class="w-20">${dia}</span><span class="num">${escribirHora(inicio)} - ${escribirHora(fin)}</span><span class="ms-auto wrap-anywhere text-ink-2">${aula || 'Aula'}</span></li>`;

const direccionDeMensajes = (idProfesor: string, idAlumnado: string) =>
  `/tutor/mensajes.html?${new URLSearchParams({ idProfesor, idAlumnado })}`;

const contacto = ({ profesor, materia }: Clase, idHijo: string) => html`
  <div class="flex gap-2 p-4 pt-0">
    <a class="tesmor-btn grow" href=${direccionDeMensajes(profesor.id, idHijo)} aria-label="Contactar profesor de ${materia}">${icono('mail')}Contactar profesor</a>
    ${
      profesor.telefono
        ? html`<a class="tesmor-btn is-icon" href=${direccionDeWhatsApp(profesor.telefono)} target="_blank" rel="noopener noreferrer" title="WhatsApp Institucional">${icono('chat_bubble')}</a>`
        : ''
    }
  </div>`;

/** Draws a subject: how the child attends it, who teaches it and when, and how to reach them. */
export function tarjetaDeClase(clase: Clase, idHijo: string): TemplateResult {
  const { clave, materia, profesor, horario } = clase;
  const [letrero, medida] = asistenciaDe(clase);
  return html`
    <article class="tesmor-card overflow-clip">
      <header class="flex items-start justify-between gap-3 p-4 pb-3">
        <div class="min-w-0"><p class="text-xs text-ink-2">${clave || 'MAT'}</p><h2 class="font-bold wrap-anywhere">${materia}</h2></div>
        ${letrero}
      </header>
      ${medida}
      <div class="*:rounded-none *:border-x-0">
        ${tiraDeCifras([
          { valor: clase.asistencias, leyenda: 'Asistencias' },
          { valor: clase.retardos, leyenda: 'Retardos' },
          { valor: clase.faltas, leyenda: 'Faltas' },
        ])}
      </div>
      <div class="flex gap-3 p-4">
        ${retrato(profesor)}
        <div class="min-w-0 text-sm wrap-anywhere">
          <p class="text-xs text-ink-2">Docente titular</p>
          <p class="font-semibold">${profesor.nombre || '—'}</p>
          <p class="text-ink-2">${profesor.correo || 'Sin correo público'}</p>
        </div>
      </div>
      <div class="px-4 pb-4 text-sm">
        <h3 class="text-xs font-normal text-ink-2">Horarios semanales</h3>
        ${horario.length ? html`<ul>${horario.map(leccion)}</ul>` : html`<p>Sin horario registrado</p>`}
      </div>
      ${contacto(clase, idHijo)}
    </article>`;
}
