import { formatearMoneda } from '../../../runtime/formato/dinero';
import { formatearFecha, formatearFechaInput } from '../../../runtime/formato/fecha';
import { apiRequest, RAIZ } from '../../comun/datos/cobranza/api-request';
import { AL_INICIO_MS } from '../../comun/datos/cobranza/peticion';
import { horaEscrita } from '../../comun/hora-escrita';

/** Functions and settings that the pages about the school's money offer to scripts from elsewhere. */
export const PUBLICADO = {
  COBRANZA_CONFIG: { API_BASE: RAIZ, PAGE_SIZE: 10, SESSION_REDIRECT_DELAY: AL_INICIO_MS },
  apiRequest,
  formatCurrency: formatearMoneda,
  formatDate: (fecha: Date | string | null) => formatearFecha(fecha),
  formatDateInput: formatearFechaInput,
  formatTime: horaEscrita,
  getInitials: (nombre?: string | null) =>
    (nombre ?? '')
      .split(' ')
      .slice(0, 2)
      .map(([letra = '']) => letra)
      .join('')
      .toUpperCase() || '?',
};

export type PublicadoDeCobranza = typeof PUBLICADO;
