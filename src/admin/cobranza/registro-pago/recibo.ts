import { html, render } from 'lit-html';
import type { Cargo } from '../../../runtime/datos/estado-cuenta';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatoDeFecha } from '../../../runtime/formato/es-mx';
import { escritorDe, parseFechaSegura } from '../../../runtime/formato/fecha';
import type { AlumnoParaCobrar } from '../../comun/datos/alumnos';
import type { Institucion } from '../../comun/datos/cobranza/pagos';
import { abrirVentanaDeImpresion } from '../../comun/ventana-de-impresion';
import { distintivoDe, nombreDeCargo } from './partes';

/** Payment as it was taken, for the receipt. */
export interface Pago {
  folio: string;
  /** Day on which it was paid, as `2026-10-31`. */
  fecha: string;
  alumno: AlumnoParaCobrar;
  cargos: readonly Cargo[];
  total: number;
}

const ESTILOS = `
  body { max-width: 350px; margin: 16px auto; padding: 0 8px; background: white; color: black; font: 14px/1.4 serif; overflow-wrap: anywhere; }
  header, footer { text-align: center; }
  header p, footer { margin: 4px 0; font-size: 12px; }
  h1 { margin: 0; font-size: 16px; }
  h2 { margin: 12px 0; padding: 6px 0; border-block: 1px solid black; font-size: 14px; text-align: center; }
  .datos { display: flex; flex-wrap: wrap; justify-content: space-between; gap: 0 12px; font-size: 13px; }
  table { width: 100%; margin: 12px 0; border-collapse: collapse; font-size: 12px; }
  th, td { padding: 4px 6px; border: 1px solid black; text-align: left; }
  td small { display: block; }
  th { background: #eee; white-space: nowrap; print-color-adjust: exact; }
  th:nth-child(2), td:nth-child(2) { text-align: center; }
  th:last-child, td:last-child, .total { text-align: right; white-space: nowrap; }
  button { width: 100%; min-height: 44px; margin-top: 12px; font: inherit; }
  @media print { body { margin: 0 auto; } button { display: none; } }`;

/** "05/Marzo/2026" */
const escribirDia = escritorDe(parseFechaSegura, (dia) =>
  formatoDeFecha('dd/MMMM/yyyy')(dia).replace(/[a-z]/, (letra) => letra.toUpperCase()),
);

const renglon = (cargo: Cargo) => html`
  <tr><td>${nombreDeCargo(cargo)}<small>${distintivoDe(cargo)}</small></td><td>1</td><td>${formatearMoneda(cargo.saldo)}</td></tr>`;

/** Shows the receipt in a window of its own, from where it is printed. */
export function imprimirRecibo({ folio, fecha, alumno, cargos, total }: Pago, institucion?: Institucion): void {
  const ventana = abrirVentanaDeImpresion({
    titulo: 'Recibo de Pago',
    estilos: ESTILOS,
    medidas: 'width=420,height=650',
  });
  if (!ventana) return;
  render(
    html`
      <header>
        <h1>${institucion?.nombre || 'Institución'}</h1>
        ${institucion?.direccion && html`<p>${institucion.direccion}</p>`}
      </header>
      <h2>RECIBO DE COLEGIATURA</h2>
      <p class="datos"><span>Folio No.: ${folio}</span> <span>Fecha: ${escribirDia(fecha)}</span></p>
      <p>Nombre del Alumno: <strong>${alumno.nombre}</strong></p>
      <table>
        <thead><tr><th>CONCEPTO</th><th>CANTIDAD</th><th>TOTAL</th></tr></thead>
        <tbody>${cargos.map(renglon)}</tbody>
      </table>
      <p class="total"><strong>Total a Pagar: ${formatearMoneda(total)}</strong></p>
      <footer>Conserve este recibo como comprobante de pago</footer>
      <button type="button" @click=${() => ventana.print()}>Imprimir</button>`,
    ventana.document.body,
  );
}
