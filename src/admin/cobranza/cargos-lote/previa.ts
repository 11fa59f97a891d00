import { html } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { dosLineas } from '../../../runtime/dos-lineas';
import { icono } from '../../../runtime/icono';
import { insignia } from '../../../runtime/insignia';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import { type Destinatario, pedirPrevia } from '../../comun/datos/cobranza/lote';
import { pedirPrecios } from '../comun/precios';
import type { Pedido, Revision } from './pasos';

/** Asks for the preview, and for the prices again: this one may have changed since the page was opened. */
export async function revisar(pedido: Pedido): Promise<Revision> {
  const [previa, precios] = await Promise.all([pedirPrevia(pedido.lote), pedirPrecios()]);
  const concepto = precios(pedido.lote.idCiclo).find(({ id }) => id === pedido.lote.idConcepto);
  if (!concepto) throw new Error('Este concepto ya no existe.');
  return { ...previa, pedido, concepto };
}

const columnas = (duplicados: ReadonlySet<Destinatario>): Columna<Destinatario>[] => [
  { papel: 'nombre', titulo: 'Alumno', celda: ({ nombre, control, id }) => dosLineas(nombre, control || id) },
  { titulo: 'Grado', celda: ({ grado }) => grado || '-' },
  { titulo: 'Grupo', celda: ({ grupo }) => grupo || '-' },
  { titulo: 'Turno', celda: ({ turno }) => turno || '-' },
  { titulo: 'Beca', celda: ({ beca }) => (beca > 0 ? insignia(`${beca}%`, 'info') : '—') },
  {
    papel: 'estado',
    titulo: 'Estado',
    celda: (uno) => (duplicados.has(uno) ? insignia('Ya tiene cargo', 'warn') : 'Elegible'),
  },
];

const quedanFuera = html`
  <p class="tesmor-notice is-warn mx-4 mb-3">${icono('info')}<span>Quienes ya tienen este cargo quedan fuera. Para cobrarles otra vez el mismo concepto, por ejemplo cada mes, cambia el periodo en el paso 1.</span></p>`;

export function listaDePrevia({ alumnos, duplicados, totalElegibles, totalDuplicados }: Revision) {
  const filas = [...alumnos, ...duplicados];
  return html`
    <p class="flex flex-wrap gap-2 px-4 pb-3" role="status">
      ${insignia(`${totalElegibles} elegibles`, 'info')}${totalDuplicados > 0 ? insignia(`${totalDuplicados} ya tienen cargo`, 'warn') : ''}
    </p>
    ${totalDuplicados > 0 ? quedanFuera : ''}
    ${
      filas.length
        ? html`<div class="lista" tabindex="0" role="region" aria-labelledby="previa-titulo">${tabla({
            columnas: columnas(new Set(duplicados)),
            filas,
            clave: ({ id }) => id,
          })}</div>`
        : vacio({
            title: 'Sin alumnos',
            description: 'No se encontraron alumnos con los filtros seleccionados',
          })
    }`;
}
