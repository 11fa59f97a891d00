import type { TemplateResult } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';

/** Tells a student that the CURP no longer opens the account, and asks for the name that does. */
export function avisarYaActivada(identificador: HTMLInputElement, explicacion: TemplateResult): void {
  identificador.value = '';
  identificador.placeholder = 'Ingresa tu correo o teléfono celular';
  identificador.focus();
  void abrirDialogo({
    icono: 'info',
    titulo: 'Cuenta ya activada',
    contenido: explicacion,
    confirmar: 'Entendido, ingresar con mi correo',
  });
}
