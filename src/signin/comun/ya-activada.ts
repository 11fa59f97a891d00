import { html, type TemplateResult } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';

const TEXTOS = {
  titulo: 'Cuenta ya activada',
  confirmar: 'Entendido, ingresar con mi correo',
  ejemplo: 'Ingresa tu correo o teléfono celular',
};

/** Tells somebody that the CURP no longer opens the account, and asks for the name that does. */
export function avisarYaActivada(
  identificador: HTMLInputElement,
  explicacion: TemplateResult,
  { titulo, confirmar, ejemplo }: typeof TEXTOS = TEXTOS,
): void {
  identificador.value = '';
  identificador.placeholder = ejemplo;
  identificador.focus();
  void abrirDialogo({ icono: 'info', titulo, contenido: explicacion, confirmar });
}

/** Tells a guardian that the family account is in use: by himself, or by somebody else of the family. */
export const avisarFamiliaYaActivada = (identificador: HTMLInputElement, mensaje = ''): void =>
  avisarYaActivada(
    identificador,
    html`<p>${mensaje || 'Esta cuenta familiar ya se encuentra activada.'}</p>
      <p class="mt-3">
        Para acceder debes ingresar tu <strong>número celular registrado</strong> y la CURP de tu hijo/a como contraseña,
        o la contraseña que hayas creado. Si tienes varios hijos, prueba con la CURP de cada uno.
      </p>
      <p class="mt-3">¿La activó alguien más de tu familia? Pide en la escuela una cuenta para ti.</p>`,
    { titulo: 'Cuenta familiar ya activada', confirmar: 'Entendido', ejemplo: 'Ingresa tu número celular' },
  );
