import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { dato } from '../../../runtime/dato';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { redondear } from '../../../runtime/formato/redondear';
import { unaVez } from '../../../runtime/una-vez/una-vez';
import { generarLote } from '../../comun/datos/cobranza/lote';
import { avisoSinCosto } from '../comun/sin-costo';
import { conSuMonto } from './cargo';
import { siNoSeAdelantaOtro } from './otra-persona';
import type { Cargo, Estado, Revision } from './pasos';

const montoDe = ({ monto }: Cargo, { concepto }: Revision) => monto ?? concepto.monto;

const bloque = (titulo: string, datos: Record<string, unknown>) => html`
  <section class="rounded-card border border-line p-4">
    <h3 class="mb-2 text-lg">${titulo}</h3>
    <dl class="grid grid-cols-2 gap-x-4">${Object.entries(datos).map(([nombre, valor]) => dato(nombre, valor, 'py-1'))}</dl>
  </section>`;

/** Sums up what is about to happen. Figures that nobody knows yet read "—", not 0. */
export function resumen({ cargo, pedido, revision }: Estado) {
  if (!cargo || !pedido) return '';
  const monto = revision && montoDe(cargo, revision);
  return [
    bloque('Datos del Cargo', {
      'Concepto:': revision ? conSuMonto(revision.concepto) : '—',
      'Ciclo:': cargo.ciclo,
      'Periodo:': cargo.periodo ?? 'No especificado',
      'Monto unitario:': monto === undefined ? '—' : formatearMoneda(monto),
      'Vencimiento:': cargo.vence || 'Sin fecha',
    }),
    bloque('Destinatarios', {
      'Filtro aplicado:': pedido.destinatarios,
      'Alumnos elegibles:': revision?.totalElegibles ?? '—',
      'Ya tienen cargo:': revision?.totalDuplicados ?? '—',
      'Monto total estimado:':
        revision && monto !== undefined ? formatearMoneda(redondear(monto * revision.totalElegibles, 2)) : '—',
    }),
  ];
}

export const preguntar = (cargo: Cargo, revision: Revision) =>
  confirmar({
    icono: 'question',
    titulo: '¿Generar cargos masivos?',
    contenido: html`
      <p>Se crearán <strong>${revision.totalElegibles} cargos</strong> del concepto:</p>
      <p><strong>${conSuMonto(revision.concepto)}</strong></p>
      <p class="mt-2">Ciclo: <strong>${cargo.ciclo}</strong></p>
      <p>Vencimiento: <strong>${cargo.vence ? formatearFecha(cargo.vence) : 'Sin fecha'}</strong></p>
      <p>Filtro aplicado: <strong>${revision.pedido.destinatarios}</strong></p>
      <p>Monto unitario: ${formatearMoneda(montoDe(cargo, revision))}</p>
      ${avisoSinCosto(montoDe(cargo, revision))}
      <p class="mt-2 text-sm text-ink-2">Las becas activas se aplicarán automáticamente.</p>`,
    confirmar: 'Sí, generar cargos',
    enfocaCancelar: true,
  });

export interface Resultado {
  generados: number;
  omitidos: number;
  total?: number;
  mensaje: string;
}

/** Tells what was done where no answer came: nobody is left to charge. Gives nothing while somebody is. */
export const generadosSinNoticia = (antes: Revision, ahora: Revision): Resultado | undefined =>
  ahora.totalElegibles
    ? undefined
    : {
        generados: ahora.totalDuplicados - antes.totalDuplicados,
        omitidos: antes.totalDuplicados,
        mensaje: 'La confirmación del servidor no llegó, pero los alumnos ya tienen el cargo.',
      };

/**
 * Charges exactly those whom the preview was asked for. A cycle's own amount goes along: a server may know only the usual
 * one. When no answer comes, `releer` tells whether it was done.
 */
export function generar(cargo: Cargo, antes: Revision, releer: () => Promise<Revision>): Promise<Resultado> {
  const monto = antes.concepto.esDelCiclo ? montoDe(cargo, antes) : cargo.monto;
  return unaVez<Resultado>(siNoSeAdelantaOtro(generarLote(antes.pedido.lote, { ...cargo, monto }), releer), async () =>
    generadosSinNoticia(antes, await releer()),
  );
}

export const mostrarResultado = ({ generados, omitidos, total, mensaje }: Resultado) =>
  abrirDialogo({
    ...(generados
      ? { icono: 'success', titulo: '¡Cargos generados!' }
      : { icono: 'info', titulo: 'Otra persona ya los generó' }),
    contenido: html`
      <p>Cargos creados: <strong>${generados}</strong></p>
      <p>Omitidos (duplicados): <strong>${omitidos}</strong></p>
      <p>Monto total: <strong>${total === undefined ? '—' : formatearMoneda(total)}</strong></p>
      <p class="mt-2 text-sm text-ink-2">${mensaje}</p>`,
    sigueEnOtroSitio: true,
  });
