// Asks before a timetable comes from a file: for which school year it is, and what it replaces there.
import { html } from 'lit-html';
import { agrupar } from '../../runtime/agrupar';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import { enumerar } from '../../runtime/formato/texto';
import { cuando, type HorarioClase, pedirRelevos, type Relevo } from '../comun/datos/horarios-clases';
import type { Destino, Fila } from '../comun/datos/importacion-horarios';
import { pedirAutorizacion } from '../comun/horarios/importar/dialogos';

type Grupo = Relevo['grupos'][number];

/** Names lessons; of many only how many there are, and their subjects. */
function nombrarClases(clases: readonly HorarioClase[]): string {
  const materias = agrupar(clases, ({ materia }) => materia).map(([materia]) => materia);
  return clases.length > 3
    ? `${clases.length} clases de ${enumerar(materias, 3)}`
    : clases.map((una) => `${una.materia}, ${cuando(una)}`).join('; ');
}

const cuenta = ({ nuevas, reemplazadas, restantes, ...grupo }: Grupo) => {
  const [ahora, despues] = [reemplazadas.length + restantes.length, nuevas + restantes.length];
  return html`
    <tr class="border-t border-line">
      <th scope="row" class="py-1 text-start font-normal">${nombrarGrupoYTurno(grupo)}</th>
      <td class="text-end">${ahora}</td>
      <td class="text-end font-bold ${despues < ahora ? 'text-bad-ink' : ''}">${despues}</td>
    </tr>`;
};

function loQueCambia(grupos: readonly Grupo[], restantes: readonly HorarioClase[]) {
  const pierden = grupos.filter(({ nuevas }) => !nuevas);
  return html`
    <table class="mt-3 w-full">
      <thead class="text-xs whitespace-nowrap text-ink-2"><tr>
        <th class="text-start">Clases por semana</th><th class="ps-3 text-end">Ahora</th><th class="ps-3 text-end">Después</th>
      </tr></thead>
      <tbody>${grupos.map(cuenta)}</tbody>
    </table>
    ${restantes.length ? html`<p class="mt-3">Se quedan, a otras horas: ${nombrarClases(restantes)}.</p>` : ''}
    ${
      pierden.length
        ? html`<p class="mt-3">Otros grupos pierden clases, porque comparten docente o aula:</p>
          <ul class="grid gap-1">${pierden.map(
            ({ reemplazadas, ...grupo }) =>
              html`<li><b>${nombrarGrupoYTurno(grupo)}</b>: ${nombrarClases(reemplazadas)}</li>`,
          )}</ul>
          <p>Regresan al autorizar el archivo de su grupo.</p>`
        : ''
    }`;
}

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
  const { confirmado, alternativa } = await pedirAutorizacion({
    titulo: '¿Autorizar implementación en lote?',
    icono: grupos.every(({ nuevas }) => nuevas) ? 'question' : 'warning',
    contenido: html`
      <p>Se programarán formalmente <b>${cuantas} horarios de clase</b> en Tesmor${ciclo && html`, para <b>${ciclo}</b>`}.</p>
      ${grupos.length ? loQueCambia(grupos, restantes) : ''}
      ${reemplazadas.length && esUnico ? html`<p class="mt-3">¿Es para <b>otro ciclo</b>? Créalo antes en Ciclos escolares.</p>` : ''}
      <p class="mt-3 text-xs text-ink-2">Con el ciclo en marcha vale desde ahora, también para las clases que faltan hoy.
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
