import { html, type TemplateResult } from 'lit-html';
import type { RespuestaAcceso } from '../respuesta';

/** Says why a code is asked for, and where it went. `sinPista` stands where the server says neither. */
export function explicarCodigo(
  { isFirstTime, emailHint, message }: RespuestaAcceso,
  sinPista: string,
): string | TemplateResult {
  const motivo = isFirstTime
    ? 'Para verificar tu cuenta institucional en tu primer acceso'
    : 'Detectamos un nuevo equipo o navegador';
  if (!emailHint) return message || `${motivo}. ${sinPista}`;
  return html`${motivo}. Ingresa el código de 6 dígitos enviado a <strong>${emailHint}</strong> para autorizar el acceso.`;
}
