import { html } from '../../../pages/html';

const dato = (id: string, nombre: string) => html`<div><dt>${nombre}</dt><dd id="${id}">—</dd></div>`;

/** Stands on paper only. */
export const encabezadoDelActa = html`
<header id="print-official-header" class="hidden print:block">
<h1>Acta de asistencia</h1>
<dl>${dato('print-materia', 'Materia')}${dato('print-grupo', 'Grupo')}${dato('print-docente', 'Docente')}${dato('print-fecha', 'Fecha')}${dato('print-horario', 'Horario')}</dl>
</header>`;

export const firmaDelActa = html`
<footer id="print-firma" class="hidden print:block"><span id="print-docente-firma"></span><span>Nombre y firma del docente</span></footer>`;
