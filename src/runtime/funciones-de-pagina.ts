import { mostrarCargando } from './avisos/carga';
import { confirmarAccion } from './avisos/confirmacion';
import { mostrarNotificacion } from './avisos/notificacion';
import { renderEducationalEmptyState } from './avisos/vacio';
import { debounce } from './debounce';
import { formatearMoneda } from './formato/dinero';
import { formatearFecha, formatearFechaCorta, formatearFechaInput, parseFechaSegura } from './formato/fecha';
import { formatearHora } from './formato/hora';
import { escapeHtml } from './formato/texto';

/** Functions that every page offers under plain names. Modules import them from their own files instead. */
export const FUNCIONES_DE_PAGINA = {
  confirmarAccion,
  debounce,
  escapeHtml,
  formatearFecha,
  formatearFechaCorta,
  formatearFechaInput,
  formatearHora,
  formatearMoneda,
  mostrarCargando,
  mostrarNotificacion,
  parseFechaSegura,
  renderEducationalEmptyState,
};

export const publicarFuncionesDePagina = (): void => void Object.assign(window, FUNCIONES_DE_PAGINA);
