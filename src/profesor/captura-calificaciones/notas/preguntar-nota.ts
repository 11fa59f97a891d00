import { html, type TemplateResult } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { cederAlEscribir } from '../../../runtime/formulario/ceder-al-escribir';
import { leerPuntos } from '../../comun/calificacion';

interface Pregunta {
  titulo: string;
  pregunta: string | TemplateResult;
  confirmar: string;
  sugerida?: string;
  maximo: number;
  /** Said in the question, which stays, where what was typed is no grade up to `maximo`. */
  siNoVale: string;
}

/** Asks for one grade for many students. Gives nothing when the teacher cancels, or leaves it empty. */
export async function preguntarNota(una: Pregunta): Promise<number | undefined> {
  const { titulo, pregunta, confirmar, sugerida = '', maximo, siNoVale } = una;
  const campo = Object.assign(document.createElement('input'), {
    className: 'tesmor-input',
    inputMode: 'decimal',
    autocomplete: 'off',
    value: sugerida,
  });
  cederAlEscribir(campo);
  const { valor } = await abrirDialogo({
    titulo,
    contenido: html`<label class="tesmor-field text-start"><span>${pregunta}</span>${campo}</label>`,
    confirmar,
    cancelar: 'Cancelar',
    alConfirmar() {
      if (!campo.value.trim()) return undefined;
      const nota = leerPuntos(campo.value) ?? -1;
      if (nota < 0 || nota > maximo) throw new Error(siNoVale);
      return nota;
    },
  });
  return valor;
}
