import { html } from '../../pages/html';
import { dialogosActivacion } from '../comun/activacion-alumno/marcado';
import { dialogoCodigo } from '../comun/codigo/marcado';
import { dialogoComprobacion, dialogoOferta } from '../comun/llaves/marcado';
import { dialogoRecuperacion } from '../comun/recuperacion/marcado';
import { CODIGO } from './textos-codigo';
import { RECUPERACION } from './textos-recuperacion';

/** The start page's dialogs, for what it asks of people besides the password. */
export const DIALOGOS = html`
${dialogoCodigo(CODIGO)}
${dialogoComprobacion({
  explicacion: 'Usa tu llave de seguridad (huella, Face ID o PIN) para continuar.',
  reintentar: 'Reintentar',
})}
${dialogoOferta}
${dialogosActivacion()}
${dialogoRecuperacion(RECUPERACION)}`;
