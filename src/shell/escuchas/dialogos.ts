import { dialogosDeLaPagina } from '../../runtime/dialogos/bloqueo';
import { escucharDescartes } from '../../runtime/dialogos/descarte';

/** Older screens have dialogs that carry this class alone. */
const soloConClase = () => document.querySelectorAll<HTMLElement>('.modal');

/**
 * Closes dialogs by Escape and by a click beside them. The runtime utilities do so first where they have run;
 * what they have answered is left alone here.
 */
export const escucharDialogos = () =>
  escucharDescartes(() => [...new Set([...dialogosDeLaPagina(), ...soloConClase()])]);
