import { html, type TemplateResult } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';

interface Pregunta {
  titulo: string;
  pregunta: string | TemplateResult;
  confirmar: string;
  sugerida?: string;
}

/** Asks for one grade for many students. Gives it as typed, or empty when the teacher cancels. */
export async function preguntarNota({ titulo, pregunta, confirmar, sugerida = '' }: Pregunta): Promise<string> {
  let escrita = sugerida;
  const { confirmado } = await abrirDialogo({
    titulo,
    contenido: html`
      <label class="tesmor-field text-start"><span>${pregunta}</span>
        <input class="tesmor-input" inputmode="decimal" autocomplete="off" value=${sugerida} @input=${({
          target,
        }: Event) => {
          escrita = (target as HTMLInputElement).value;
        }} /></label>`,
    confirmar,
    cancelar: 'Cancelar',
  });
  return confirmado ? escrita.trim() : '';
}
