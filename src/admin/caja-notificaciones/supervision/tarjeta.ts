import { html, type TemplateResult } from 'lit-html';
import { esIcono, type Icono } from '../../../estilos/iconos';
import { conEnlaces } from '../../../runtime/con-enlaces';
import { conEspera } from '../../../runtime/controles';
import { formatoDeMomento } from '../../../runtime/formato/forma-propia';
import { icono } from '../../../runtime/icono';
import { insignia, type Tono } from '../../../runtime/insignia';
import { destinoDe } from '../../comun/buzon-departamento/tarjeta';
import type { AlertaPersonal } from '../../comun/datos/alertas-personal';

interface Clase {
  nombre: string;
  dibujo: Icono;
  tono?: Tono;
  orilla: string;
}

const CRITICA: Clase = { nombre: 'Crítica', dibujo: 'error', tono: 'bad', orilla: 'border-s-bad' };
const ALTA: Clase = { nombre: 'Alta', dibujo: 'priority_high', tono: 'warn', orilla: 'border-s-warn' };
const ADVERTENCIA: Clase = { nombre: 'Advertencia', dibujo: 'warning', tono: 'warn', orilla: 'border-s-warn-soft' };

const CLASES = new Map([
  ['critical', CRITICA],
  ['crítica', CRITICA],
  ['critica', CRITICA],
  ['high', ALTA],
  ['alta', ALTA],
  ['warning', ADVERTENCIA],
  ['medium', ADVERTENCIA],
  ['media', ADVERTENCIA],
]);

const claseDe = ({ prioridad, icono }: AlertaPersonal): Clase =>
  CLASES.get(prioridad.toLowerCase()) ?? {
    nombre: 'Informativa',
    dibujo: esIcono(icono) ? icono : 'info',
    tono: 'info',
    orilla: 'border-s-action',
  };

/** Types of alerts about a student who had not come when the tolerance ended. */
const DE_TOLERANCIA = ['ALERTA_TOLERANCIA_NO_LLEGADA', 'ALERTA_TOLERANCIA_SERVICIOS', 'ALERTA_TOLERANCIA_DIRECTIVO'];

const cuando = formatoDeMomento('dd MMM, HH:mm');

function enlacesDelAlumno({ tipo, idAlumno, alumno }: AlertaPersonal) {
  if (!idAlumno || !DE_TOLERANCIA.includes(tipo)) return '';
  const clave = encodeURIComponent(idAlumno);
  return html`
    <a class="tesmor-btn is-quiet" href="/admin/justificaciones.html?alumno=${clave}" aria-label="Emitir justificante: ${alumno}">Emitir justificante</a>
    <a class="tesmor-btn is-quiet" href="/admin/Seguimiento_ABC/perfil-alumno.html?id=${clave}" aria-label="Perfil EWS: ${alumno}">Perfil EWS</a>`;
}

/** Draws an alert by its priority. Whoever follows its link has read it. */
export function tarjeta(alerta: AlertaPersonal, alLeer: (id: string) => Promise<void>): TemplateResult {
  const { id, mensaje, origen, fecha, leida, profesor, alumno, materia } = alerta;
  const titulo = alerta.titulo || 'Alerta institucional';
  const { nombre, dibujo, tono, orilla } = claseDe(alerta);
  const destino = destinoDe(alerta);
  const marcar = ({ currentTarget }: Event) =>
    conEspera(currentTarget as HTMLButtonElement, 'Marcando...', () => alLeer(id));
  return html`
    <article class="border-s-4 pt-3 pb-1 ps-3 pe-4 ${orilla} ${leida ? 'text-ink-2' : ''}">
      <div class="flex flex-wrap items-center gap-x-3 gap-y-1 text-xs text-ink-2">
        ${insignia(nombre, tono, dibujo)}
        <span>Origen: ${origen}</span>
        ${profesor && html`<span>Prof. ${profesor}</span>`}
        ${alumno && html`<span>Alu. ${alumno}</span>`}
        ${materia && html`<span>(${materia})</span>`}
        <time class="ms-auto whitespace-nowrap">${cuando(fecha)}</time>
        ${leida ? '' : html`<span class="size-2 rounded-full bg-action" role="img" aria-label="Sin leer" title="Sin leer"></span>`}
      </div>
      <h2 class="mt-1 text-base wrap-anywhere ${leida ? 'font-normal' : ''}">${titulo}</h2>
      <p class="text-sm whitespace-pre-line wrap-anywhere">${conEnlaces(mensaje)}</p>
      <div class="-ms-4 flex flex-wrap items-center">
        ${
          destino &&
          html`<a class="tesmor-btn is-quiet" href=${destino} aria-label="Ver gestión: ${titulo}" @click=${() => leida || alLeer(id)}>Ver gestión${icono('arrow_forward')}</a>`
        }
        ${enlacesDelAlumno(alerta)}
        ${
          leida
            ? html`<span class="ms-auto flex min-h-11 items-center gap-1 ps-4 text-sm">${icono('done_all')}Leída</span>`
            : html`<button type="button" class="tesmor-btn is-quiet ms-auto -me-4" aria-label="Marcar como leída: ${titulo}" @click=${marcar}>${icono('check')}Marcar como leída</button>`
        }
      </div>
    </article>`;
}
