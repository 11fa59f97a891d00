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

/** Gives the page that a notice leads to; a guardian's is about the notice's child. */
export function paginaDeAviso({ Url, Tipo, portal, Id_Alumnado }: Aviso): string | null {
  if (Url) return Url;
  const pagina = PAGINAS[portal]?.find(([tipo]) => tipo.test(Tipo))?.[1] ?? null;
  return pagina && portal === 'tutor' && Id_Alumnado ? `${pagina}?idAlumnado=${Id_Alumnado}` : pagina;
}
