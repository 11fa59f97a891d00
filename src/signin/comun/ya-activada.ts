import type { TemplateResult } from 'lit-html';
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
