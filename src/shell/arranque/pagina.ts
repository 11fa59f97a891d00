import { portalDeLaPagina } from '../../runtime/portal';

const tieneScript = (nombre: string) => document.querySelector(`script[src*="${nombre}"]`) !== null;

/** Student and guardian pages that carry their own frame: it owns the menu and the session check. */
export const esPaginaGestionada = () =>
  ['alumno', 'tutor'].some((portal) => portal === portalDeLaPagina() && tieneScript(`${portal}-layout`));
