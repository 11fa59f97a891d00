// Checks whether a class can be saved, and says so in the editor.
import { html, render } from 'lit-html';
import { fallo } from '../../../runtime/avisos/fallo';
import { mensajeDe } from '../../../runtime/controles';
import { estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { buscarChoque, type Programada } from '../../comun/datos/horarios-clases';
import { fallasDe } from './reglas';
import { resumen } from './resumen';

/** Looks for faults in the class itself, then for others that stand in its way on each of its days, Monday first. */
async function buscarFallas(clase: Programada, corte: AbortSignal): Promise<string[]> {
  const fallas = fallasDe(clase);
  if (fallas.length) return fallas;
  for (const dia of clase.dias) {
    const choque = await buscarChoque(clase, dia, corte);
    if (choque) fallas.push(`${dia}: ${choque}`);
  }
  return fallas;
}

const aviso = (fallas: readonly string[]) => html`
  <div class="tesmor-notice is-bad" role="alert">${icono('error')}
    <div class="grow"><b>Conflicto Detectado</b>${fallas.map((una) => html`<p>• ${una}</p>`)}</div>
  </div>`;

const resultado = () => porId('clase-resultado');

function decir(contenido: unknown, pasa: boolean): void {
  render(contenido, resultado());
  mostrar(pasa, 'clase-guardar');
  porId('clase-validar').classList.toggle('is-primary', !pasa);
}

let enCurso = new AbortController();

/** Takes the check back when the form holds something else. */
export function olvidarComprobacion(): void {
  enCurso.abort();
  decir('', false);
}

export const estaComprobada = (): boolean => estaAbierto('clase-guardar');

/**
 * Checks a class, and shows the summary with the button that saves, or the reasons why there is none. Gives those
 * reasons; nothing where nobody could tell, or the class is another one by now.
 */
export async function comprobar(clase: Programada): Promise<string[] | undefined> {
  enCurso.abort();
  enCurso = new AbortController();
  const { signal } = enCurso;
  let fallas: string[] | undefined;
  try {
    fallas = await buscarFallas(clase, signal);
    if (signal.aborted) return undefined;
    decir(fallas.length ? aviso(fallas) : resumen(clase), !fallas.length);
  } catch (error) {
    if (signal.aborted) return undefined;
    console.warn('[Horarios] Clase sin comprobar:', error);
    decir(fallo(`No se pudo comprobar el horario. ${mensajeDe(error)}`), false);
  }
  resultado().scrollIntoView({ block: 'nearest' });
  return fallas;
}

/** Writes the summary anew for other days. They don't take the check back: saving looks at them again. */
export function renovarResumen(clase: Programada): void {
  if (estaComprobada()) render(resumen(clase), resultado());
}
