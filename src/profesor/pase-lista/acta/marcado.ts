import { html } from '../../../pages/html';

const dato = (id: string, nombre: string) => html`<div><dt>${nombre}</dt><dd id="${id}">—</dd></div>`;

/** The attendance record for the printer: on paper it stands alone, on the screen it is hidden. */
export const acta = html`
<section id="acta" class="hidden print:block">
<header id="print-official-header">
<h1>Acta de asistencia</h1>
<dl>${dato('print-materia', 'Materia')}${dato('print-grupo', 'Grupo')}${dato('print-docente', 'Docente')}${dato('print-fecha', 'Fecha')}${dato('print-horario', 'Horario')}</dl>
</header>
<div id="acta-alumnos"></div>
<footer><span id="print-docente-firma"></span>Nombre y firma del docente</footer>
</section>`;
