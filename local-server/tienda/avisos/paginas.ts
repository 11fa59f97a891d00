import type { Aviso } from '../../modelo/avisos';
import type { Portal } from '../../modelo/tipos';

/** Pages where families read more, by what a notice is about. */
const PAGINAS: Partial<Record<Portal, [tipo: RegExp, pagina: string][]>> = {
  alumno: [
    [/JUSTIFICA|CLASE_FALTA/, '/alumnos/justificaciones.html'],
    [/INCIDENCIA/, '/alumnos/incidencias.html'],
    [/^EWS_/, '/alumnos/ews-soporte.html'],
    [/CALIFICACION|ASISTENCIA|RETARDO/, '/alumnos/dashboard.html'],
  ],
  tutor: [
    [/PAGO|COBRANZA/, '/tutor/estado-cuenta.html'],
    [/CLASE_/, '/tutor/clases.html'],
    [/AVISO_NO_ENTRADA/, '/tutor/mensajes.html'],
    [/ASISTENCIA|FALTA|RETARDO|ENTRADA|SALIDA/, '/tutor/dashboard.html'],
  ],
};

const sobreSuHijo = (pagina: string, { portal, Id_Alumnado }: Aviso): string =>
  portal === 'tutor' && Id_Alumnado ? `${pagina}?idAlumnado=${Id_Alumnado}` : pagina;

/** Gives the page that a notice leads to; a guardian's is about the notice's child. */
export function paginaDeAviso(aviso: Aviso): string | null {
  if (aviso.Url) return aviso.Url;
  const pagina = PAGINAS[aviso.portal]?.find(([tipo]) => tipo.test(aviso.Tipo))?.[1];
  return pagina ? sobreSuHijo(pagina, aviso) : null;
}

const BUZONES: Record<Portal, string> = {
  personal: '/admin/caja-notificaciones.html',
  profesor: '/profesor/notificaciones.html',
  alumno: '/alumnos/notificaciones.html',
  tutor: '/tutor/notificaciones.html',
};

/** Gives the inbox in which a notice stands; a guardian's is about the notice's child. */
export const buzonDe = (aviso: Aviso): string => sobreSuHijo(BUZONES[aviso.portal], aviso);
