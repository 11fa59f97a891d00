import { html } from 'lit-html';
import { campoPorId } from '../elementos';
import { comoCurp } from '../formato/curp';
import { abrirDialogo } from './dialogo';

/**
 * Asks for the password that a new e-mail takes, and changes the e-mail with it. A refusal stands in the question. Gives
 * whether it was done.
 */
export async function cambiarCorreoConContrasena(cambiar: (contrasena: string) => Promise<unknown>): Promise<boolean> {
  const { confirmado } = await abrirDialogo({
    titulo: 'Escribe tu contraseña',
    contenido: html`<p class="mb-3">Al correo llegan los códigos para cambiarla.</p>
      <input id="contrasena-actual" class="tesmor-input" type="password" aria-label="Tu contraseña"
        autocomplete="current-password">`,
    confirmar: 'Cambiar mi correo',
    cancelar: 'Cancelar',
    async alConfirmar() {
      await cambiar(comoCurp(campoPorId('contrasena-actual').value));
    },
  });
  return confirmado;
}
