import { html } from 'lit-html';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { prepararLista } from '../../../runtime/listas/lista';
import type { Columna } from '../../../runtime/listas/tabla';
import { type Corte, pedirCortes } from '../../comun/datos/cobranza/caja';

const COLUMNAS: Columna<Corte>[] = [
  { papel: 'nombre', titulo: 'Fecha', celda: ({ fecha }) => formatearFecha(fecha) },
  { titulo: 'Responsable', celda: ({ usuario, folio }) => usuario || folio || 'Admin' },
  { papel: 'cifra', titulo: 'Monto inicial', celda: ({ fondo }) => formatearMoneda(fondo) },
  { papel: 'cifra', titulo: 'Ingresos', celda: ({ ingresos }) => formatearMoneda(ingresos) },
  { papel: 'cifra', titulo: 'Cierre', celda: ({ efectivo }) => formatearMoneda(efectivo) },
  {
    papel: 'acciones',
    titulo: 'Acciones',
    celda: ({ id, fecha }) => html`
      <a class="tesmor-btn is-quiet" data-permission="cobranza_reportes" aria-label="Ver detalle del ${formatearFecha(fecha)}"
        href="/admin/cobranza/reportes.html?${new URLSearchParams({ corte: id })}">Ver detalle</a>`,
  },
];

/** Lists earlier cuts, the newest first. */
export const prepararHistorial = () =>
  prepararLista<Corte>('historial', {
    pedir: pedirCortes,
    clave: ({ id }) => id,
    columnas: COLUMNAS,
    cosas: 'cortes',
    porPagina: 10,
    vacio: { title: 'No hay cortes anteriores registrados', description: '' },
  });
