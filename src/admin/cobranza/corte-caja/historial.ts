import { html } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { cargarEn } from '../../../runtime/listas/cargar-en';
import { type Columna, tabla } from '../../../runtime/listas/tabla';
import { type Corte, pedirCortes } from '../../comun/datos/cobranza/caja';

const CABEN = 10;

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

/** Shows earlier cuts, the newest first. */
export const cargarHistorial = () =>
  cargarEn(porId('historial'), pedirCortes, (cortes) =>
    cortes.length
      ? tabla({ columnas: COLUMNAS, filas: cortes.slice(0, CABEN), clave: ({ id }) => id })
      : vacio({ title: 'No hay cortes anteriores registrados', description: '' }),
  );
