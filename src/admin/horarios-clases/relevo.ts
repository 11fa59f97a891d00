// Asks before a timetable comes from a file: for which school year it is, and what it replaces there.
import { html } from 'lit-html';
import { agrupar } from '../../runtime/agrupar';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import { enumerar } from '../../runtime/formato/texto';
import { cuando, type HorarioClase, pedirRelevos, type Relevo } from '../comun/datos/horarios-clases';
import type { Destino, Fila } from '../comun/datos/importacion-horarios';
import { pedirAutorizacion } from '../comun/horarios/importar/dialogos';

/** Names lessons; of many only how many there are, and their subjects. */
function nombrarClases(clases: readonly HorarioClase[]): string {
  const materias = agrupar(clases, ({ materia }) => materia).map(([materia]) => materia);
  return clases.length > 3
    ? `${clases.length} clases de ${enumerar(materias, 3)}`
    : clases.map((una) => `${una.materia}, ${cuando(una)}`).join('; ');
}

/** Says how many lessons a group has before and after: what stays of its week, or what another group takes from it. */
function cuenta({ nuevas, reemplazadas, restantes, ...grupo }: Relevo['grupos'][number]) {
  const [ahora, despues] = [reemplazadas.length + restantes.length, nuevas + restantes.length];
  const [que, cuales] = nuevas ? (['Se quedan', restantes] as const) : (['Pierde', reemplazadas] as const);
  return html`
    <tr class="border-t border-line align-top">
      <th scope="row" class="py-1 text-start font-normal">${nombrarGrupoYTurno(grupo)}
        ${cuales.length ? html`<small class="block text-ink-2">${que}: ${nombrarClases(cuales)}</small>` : ''}</th>
      <td class="py-1 text-end">${ahora}</td>
      <td class="py-1 text-end font-bold ${despues < ahora ? 'text-bad-ink' : ''}">${despues}</td>
    </tr>`;
}

const tabla = (grupos: Relevo['grupos']) => html`
  <table class="mt-3 w-full">
    <thead class="text-xs whitespace-nowrap text-ink-2"><tr>
      <th class="text-start">Clases por semana</th><th class="ps-3 text-end">Ahora</th><th class="ps-3 text-end">Después</th>
    </tr></thead>
    <tbody>${grupos.map(cuenta)}</tbody>
  </table>`;

/** Asks for which of several school years a timetable is. The next question takes the place of this one. */
const elegirCiclo = (relevos: readonly Relevo[]) =>
  new Promise<Relevo | undefined>((elegir) => {
    const boton = (relevo: Relevo) =>
      html`<button type="button" class="tesmor-btn" @click=${() => elegir(relevo)}>${relevo.ciclo}</button>`;
    void abrirDialogo({
      icono: 'question',
      titulo: '¿Para qué ciclo es este horario?',
      contenido: html`<div class="grid gap-2">${relevos.map(boton)}</div>`,
      confirmar: false,
      cancelar: 'Revisar más',
    }).then(() => elegir(undefined));
  });

async function autorizar(cuantas: number, { ciclo, grupos }: Relevo, esUnico: boolean): Promise<Destino | undefined> {
  const restantes = grupos.flatMap((grupo) => (grupo.nuevas ? grupo.restantes : []));
  const reemplazadas = grupos.flatMap((grupo) => grupo.reemplazadas);
  const hayAjenas = grupos.some(({ nuevas }) => !nuevas);
  const { confirmado, alternativa } = await pedirAutorizacion({
    titulo: '¿Autorizar implementación en lote?',
    icono: hayAjenas ? 'warning' : 'question',
    contenido: html`
      <p>Se programarán formalmente <b>${cuantas} horarios de clase</b> en Tesmor${ciclo && html`, para <b>${ciclo}</b>`}.</p>
      ${grupos.length ? tabla(grupos) : ''}
      ${hayAjenas ? html`<p class="mt-3">Quien pierde clases comparte docente o aula. Las recupera al autorizar su propio archivo.</p>` : ''}
      ${reemplazadas.length && esUnico ? html`<p class="mt-3">¿Es para <b>otro ciclo</b>? Créalo antes en Ciclos escolares.</p>` : ''}
      <p class="mt-3 text-xs text-ink-2">Con el ciclo en marcha vale desde ahora, también para las clases que faltan hoy. Si es para el lunes, autorízalo cuando terminen las de esta semana.
        Quien reciba una materia que no daba a ese grupo queda asignado a ella, con las listas y las actividades calificadas de quien la deja.</p>`,
    alternativa: restantes.length ? `Reemplazar toda la semana (quita ${restantes.length})` : undefined,
  });
  if (!confirmado && !alternativa) return undefined;
  const ceden = alternativa ? [...reemplazadas, ...restantes] : reemplazadas;
  return { periodoEscolar: ciclo, ceden: ceden.map(({ id }) => id) };
}

const NADA: Relevo = { ciclo: '', grupos: [] };

export async function revisar(filas: readonly Fila[]): Promise<() => Promise<Destino | undefined>> {
  const relevos = await pedirRelevos(filas);
  return async () => {
    const relevo = relevos.length > 1 ? await elegirCiclo(relevos) : (relevos[0] ?? NADA);
    return relevo && autorizar(filas.length, relevo, relevos.length < 2);
  };
}
