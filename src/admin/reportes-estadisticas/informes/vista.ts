import { html, render } from 'lit-html';
import { porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { insignia, type Tono } from '../../../runtime/insignia';
import { prepararLista } from '../../../runtime/listas/lista';
import type { Columna } from '../../../runtime/listas/tabla';
import type { RegistroDeAsistencia } from '../../comun/datos/reportes';
import { mostrarInforme } from '../modo';
import { escribirDia } from '../textos';
import { type ColumnaDeInforme, type Informe, SIN_REGISTROS, ultimosInformes } from './informe';

/** Colours of states, exactly as the server writes them. Others are grey. */
const TONOS: Record<string, Tono> = {
  Asistió: 'ok',
  ASISTENCIA: 'ok',
  'Asistencia completa': 'ok',
  Faltó: 'bad',
  INASISTENCIA: 'bad',
  Falta: 'bad',
  Retardo: 'warn',
  RETRASO: 'warn',
  Justificado: 'info',
  JUSTIFICADO: 'info',
};

export const COLUMNAS = {
  fecha: { titulo: 'Fecha', texto: ({ fecha }) => escribirDia(fecha) },
  entrada: { titulo: 'Entrada', texto: ({ entrada }) => entrada || '--' },
  estado: { papel: 'estado', titulo: 'Estado', texto: ({ estatus }) => estatus },
} satisfies Record<string, ColumnaDeInforme>;

const enPantalla = ({ papel, titulo, texto }: ColumnaDeInforme): Columna<RegistroDeAsistencia> => ({
  papel,
  titulo,
  celda(registro) {
    const escrito = texto(registro);
    return papel === 'estado' ? insignia(escrito, TONOS[escrito]) : escrito;
  },
});

interface Vista {
  sobre: string;
  seccion: string;
  porPagina?: number;
  conHoja?: boolean;
}

const cabeza = ({ tipo, titulo, dato, fechaInicio, fechaFin }: Informe, { sobre, conHoja }: Vista) => html`
  <header class="tesmor-card mb-4 flex flex-wrap items-center justify-between gap-4 p-4">
    <div class="min-w-0">
      <span class="tesmor-badge is-info">${sobre}</span>
      <h2 class="mt-1 text-xl outline-none" tabindex="-1">${titulo}</h2>
      <p class="text-sm text-ink-2">${dato && `${dato} · `}Periodo: ${escribirDia(fechaInicio)} al ${escribirDia(fechaFin)}</p>
    </div>
    <div class="flex flex-wrap gap-2">
      <button type="button" class="tesmor-btn" data-action="export-pdf" data-tipo=${tipo}>${icono('description')}Exportar PDF</button>
      ${
        conHoja
          ? html`<button type="button" class="tesmor-btn" data-action="export-excel" data-tipo=${tipo}>${icono('table')}Exportar Excel</button>`
          : ''
      }
      <button type="button" id="btn-volver-dashboard" class="tesmor-btn is-primary">Volver al tablero</button>
    </div>
  </header>`;

/** Keeps a report and shows it in the figures' place. */
export function mostrar(informe: Informe, vista: Vista): void {
  ultimosInformes[informe.tipo] = informe;
  const lugar = porId('reporte-especifico');
  const tabla = `tabla-${informe.tipo}-container`;
  render(
    html`
      ${cabeza(informe, vista)}
      <section class="tesmor-card is-list overflow-clip" aria-labelledby="registros-titulo">
        <h2 id="registros-titulo" class="border-b border-line p-4 text-lg">${vista.seccion}</h2>
        <div id=${tabla}></div>
      </section>`,
    lugar,
  );
  mostrarInforme();
  prepararLista<RegistroDeAsistencia>(tabla, {
    pedir: async () => informe.registros,
    columnas: informe.columnas.map(enPantalla),
    clave: ({ fecha, control, nombre }) => [fecha, control || nombre].join(' '),
    cosas: 'registros',
    porPagina: vista.porPagina,
    vacio: { title: SIN_REGISTROS, description: 'Elige otras fechas y genera el reporte de nuevo.' },
  });
  lugar.querySelector('h2')?.focus({ preventScroll: true });
  requestAnimationFrame(() => lugar.scrollIntoView()); // with its rows the page is long enough
}
