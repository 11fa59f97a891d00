import type { Aviso } from '../../modelo/avisos';
import type { Portal } from '../../modelo/tipos';
import { reglaDe } from '../../modelo/tipos-de-aviso';

const sobreSuHijo = (pagina: string, { portal, Id_Alumnado }: Aviso): string =>
  portal === 'tutor' && Id_Alumnado ? `${pagina}?idAlumnado=${Id_Alumnado}` : pagina;

/** Gives the page that a notice leads to; a guardian's is about the notice's child. */
export function paginaDeAviso(aviso: Aviso): string | null {
  if (aviso.Url) return aviso.Url;
  const { alumno, tutor } = reglaDe(aviso.Tipo);
  const pagina = aviso.portal === 'alumno' ? alumno : aviso.portal === 'tutor' && tutor;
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
