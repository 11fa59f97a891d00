import { html } from 'lit-html';
import { porId } from '../../../runtime/elementos';

const ID = 'alerta-mensaje';

/** What guardians get to read. */
export const campoDelMensaje = html`
  <div class="tesmor-field text-start"><label for=${ID}>Mensaje oficial de Dirección:</label>
  <textarea id=${ID} class="tesmor-input" rows="3" placeholder="Escriba el comunicado o aviso preventivo para los tutores..."></textarea></div>`;

export function leerMensaje(): string {
  const mensaje = porId(ID, HTMLTextAreaElement).value.trim();
  if (!mensaje) throw new Error('El mensaje no puede estar vacío');
  return mensaje;
}
