// Asks before a timetable comes from a file: for which school year it is, and what it replaces there.
import { html } from 'lit-html';
import { elegirEntre } from '../../runtime/avisos/elegir-entre';
import { formatearFecha } from '../../runtime/formato/fecha';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import { pedirRelevosDeClases } from '../comun/datos/horarios-clases';
import type { Destino, Existente, Fila, Reemplazo, Relevo } from '../comun/datos/importacion-horarios';
import { pedirAutorizacion } from '../comun/horarios/importar/dialogos';
import { elegirLoQueCede, nombrar } from '../comun/horarios/importar/que-trae';

/** Says how many lessons a group has before and after, and which ones the file of another group takes from it. */
function cuenta({ nuevas, reemplazadas, restantes, ...grupo }: Reemplazo, ceden: readonly Existente[]) {
  const ahora = [...reemplazadas, ...restantes];
  const despues = nuevas + ahora.filter((una) => !ceden.includes(una)).length;
  return html`
    <tr class="border-t border-line align-top">
      <th scope="row" class="py-1 text-start font-normal">${nombrarGrupoYTurno(grupo)}
        ${nuevas ? '' : html`<small class="block text-ink-2">Pierde: ${nombrar(reemplazadas)}</small>`}</th>
      <td class="py-1 text-end">${ahora.length}</td>
      <td class="py-1 text-end font-bold ${despues < ahora.length ? 'text-bad-ink' : ''}">${despues}</td>
    </tr>`;
}

const tabla = (grupos: readonly Reemplazo[], ceden: readonly Existente[]) => html`
  <table class="mt-3 w-full">
    <thead class="text-xs whitespace-nowrap text-ink-2"><tr>
      <th class="text-start">Clases por semana</th><th class="ps-3 text-end">Ahora</th><th class="ps-3 text-end">Después</th>
    </tr></thead>
    <tbody>${grupos.map((grupo) => cuenta(grupo, ceden))}</tbody>
  </table>`;

const elegirCiclo = (relevos: readonly Relevo[]) =>
  elegirEntre({
    titulo: '¿Para qué ciclo es este horario?',
    contenido: 'Después verás qué reemplaza ahí.',
    respuestas: relevos.map((relevo) => ({
      valor: relevo,
      significa: relevo.ciclo,
      resulta: `del ${formatearFecha(relevo.inicio)} al ${formatearFecha(relevo.fin)}`,
    })),
    cancelar: 'Revisar más',
  });

function autorizar(cuantas: number, { ciclo, grupos }: Relevo, ceden: readonly Existente[], esUnico: boolean) {
  const hayAjenas = grupos.some(({ nuevas }) => !nuevas);
  return pedirAutorizacion({
    titulo: '¿Autorizar implementación en lote?',
    icono: hayAjenas ? 'warning' : 'question',
    contenido: html`
      <p>Se programarán formalmente <b>${cuantas} horarios de clase</b> en Tesmor${ciclo && html`, para <b>${ciclo}</b>`}.</p>
      ${grupos.length ? tabla(grupos, ceden) : ''}
      ${hayAjenas ? html`<p class="mt-3">Quien pierde clases comparte docente o aula. Las recupera al autorizar su propio archivo.</p>` : ''}
      ${ceden.length && esUnico ? html`<p class="mt-3">¿Es para <b>otro ciclo</b>? Créalo antes en Ciclos escolares.</p>` : ''}
      <p class="mt-3 text-xs text-ink-2">Con el ciclo en marcha vale desde ahora, también para las clases que faltan hoy. Si es para el lunes, autorízalo cuando terminen las de esta semana.
        Quien reciba una materia que no daba a ese grupo queda asignado a ella, con las listas y las actividades calificadas de quien la deja.</p>`,
  });
}

const NADA: Relevo = { idCiclo: '', ciclo: '', inicio: '', fin: '', grupos: [] };

export async function revisar(filas: readonly Fila[]): Promise<() => Promise<Destino | undefined>> {
  const relevos = await pedirRelevosDeClases(filas);
  return async () => {
    const relevo = relevos.length > 1 ? await elegirCiclo(relevos) : (relevos[0] ?? NADA);
    const ceden = relevo && (await elegirLoQueCede(relevo.grupos, ['clase', 'clases']));
    if (!ceden || !(await autorizar(filas.length, relevo, ceden, relevos.length < 2))) return undefined;
    return { idCiclo: relevo.idCiclo, periodoEscolar: relevo.ciclo, ceden: ceden.map(({ id }) => id) };
  };
}
