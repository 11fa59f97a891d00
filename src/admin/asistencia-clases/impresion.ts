import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFecha } from '../../runtime/formato/fecha';
import { nombreInstitucion } from '../../runtime/sesion/institucion';
import { abrirVentanaDeImpresion } from '../comun/ventana-de-impresion';

const ESTILOS = `
  body { margin: 20px; font-family: Arial, sans-serif; }
  .tesmor-figures { display: flex; gap: 40px; margin-block: 16px; }
  .figure { display: block; font-size: 24px; font-weight: bold; }
  table { width: 100%; border-collapse: collapse; }
  th, td { padding: 8px; border: 1px solid lightgrey; text-align: left; }
  td { max-width: 45mm; overflow-wrap: break-word; }
  th { background: #f2f2f2; print-color-adjust: exact; }
  tr { break-inside: avoid; }
  .whitespace-nowrap { white-space: nowrap; }
  .is-card-only { display: none; }
  @media print { body { margin: 0; } }
  @page { @bottom-right { content: "Página " counter(page) " de " counter(pages); font: 8pt sans-serif; } }`;

const nodo = (etiqueta: string, texto: string) =>
  Object.assign(document.createElement(etiqueta), { textContent: texto });

/** Opens the report in a window of its own, which stays, and prints it. */
export function imprimir(contenido: HTMLElement): void {
  const ventana = abrirVentanaDeImpresion({ titulo: 'Reporte de Asistencia a Clases', estilos: ESTILOS });
  dispatchEvent(new Event('beforeprint')); // draws the rows that wait until somebody scrolls to them
  ventana?.document.body.append(
    nodo('p', nombreInstitucion()),
    nodo('h1', 'Reporte de asistencia a clases'),
    nodo('p', `Generado el: ${formatearFecha(enLaEscuela(), true)}`),
    contenido.cloneNode(true),
  );
  ventana?.print();
}
