import { html, render } from 'lit-html';
import { botonPorId, campoPorId, escribir, porId } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { imprimir } from '../../runtime/impresion';

const escribirDia = formatoDeFecha('d MMM yyyy');

const zona = (titulo: string, id: string) =>
  html`<section><h2>${titulo}</h2><p>${porId(id, HTMLTextAreaElement).value || '—'}</p></section>`;

/** Draws the sheet for printing. Only it reaches the paper, also when the browser's menu prints the page. */
function dibujarHoja(): void {
  const hoja = html`
    <header><h1>${campoPorId('cornell-title').value}</h1><p>Fecha: ${escribirDia(enLaEscuela())} | Sistema Tesmor</p></header>
    <div>${zona('Preguntas y Claves', 'cornell-cues')}${zona('Notas de Clase', 'cornell-notes-content')}</div>
    ${zona('Resumen', 'cornell-summary-content')}`;
  render(hoja, porId('hoja-cornell'));
}

export function prepararCornell(): void {
  escribir('cornell-date-badge', escribirDia(enLaEscuela()));
  addEventListener('beforeprint', dibujarHoja);
  botonPorId('btn-print-cornell').addEventListener('click', () =>
    imprimir([campoPorId('cornell-title').value, 'Notas Cornell'].filter(Boolean).join(' — ')),
  );
}
