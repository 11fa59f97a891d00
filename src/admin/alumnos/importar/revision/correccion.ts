import { html, render } from 'lit-html';
import { abrirDialogo } from '../../../../runtime/avisos/dialogo';
import { campoPorId as controlDe } from '../../../../runtime/elementos';
import { cederAlEscribir } from '../../../../runtime/formulario/ceder-al-escribir';
import { motivo } from '../../../../runtime/formulario/motivo';
import type { Fila } from '../../../comun/datos/importacion';
import { type CampoEditable, corregir, leerCorreccion, resolverRepetido } from './revision';

const LUGAR = 'import-correccion';

const LARGOS: Partial<Record<CampoEditable, [minimo: number, maximo: number]>> = {
  Nro_de_Control: [1, 15],
  curp: [18, 18],
};

/** Has typing replace a number or a sex; a CURP only as it opens, since people also correct a letter of it. */
function cederSuTexto(lugar: HTMLElement, campo: CampoEditable): void {
  const elegir = ({ target }: Event) => (target as HTMLInputElement).select();
  if (campo === 'curp') lugar.addEventListener('focusin', elegir, { once: true });
  else if (campo !== 'Nombre_Completo') cederAlEscribir(lugar);
}

/** Reads the new value. Fails with what is wrong with it, as the student's form would say it. */
function leerValor(filas: readonly Fila[], fila: Fila, campo: CampoEditable): string {
  const control = controlDe(LUGAR);
  control.value = leerCorreccion(filas, fila, campo, control.value);
  const falla = motivo(control);
  if (falla) throw new Error(falla);
  return control.value;
}

/** Asks for a better value of one of a student's data. Tells whether it changed. */
export async function corregirCelda(filas: readonly Fila[], fila: Fila, campo: CampoEditable): Promise<boolean> {
  const actual = fila.datos[campo] ?? '';
  const [minimo, maximo] = LARGOS[campo] ?? [1, 200];
  const lugar = document.createElement('div');
  cederSuTexto(lugar, campo);
  render(
    html`<input id=${LUGAR} class="tesmor-input" aria-label=${campo} .value=${actual} required minlength=${minimo}
      data-maximo=${maximo} autocomplete="off" autocapitalize="characters" spellcheck="false">`,
    lugar,
  );
  const { confirmado, valor = actual } = await abrirDialogo({
    titulo: `Editar ${campo}`,
    contenido: html`${lugar}`,
    confirmar: 'Guardar',
    cancelar: 'Cancelar',
    alConfirmar: () => (controlDe(LUGAR).value.trim() === actual ? actual : leerValor(filas, fila, campo)),
  });
  if (!confirmado || valor === actual) return false;
  corregir(fila, campo, valor);
  if (campo === 'Nro_de_Control') resolverRepetido(filas, actual);
  return true;
}
