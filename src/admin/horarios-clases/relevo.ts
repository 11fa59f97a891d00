// Asks before a timetable comes from a file: for which school year it is, and what makes way for it.
import { html } from 'lit-html';
import { agrupar } from '../../runtime/agrupar';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import { contar, enumerar } from '../../runtime/formato/texto';
import { cuando, type HorarioClase, pedirRelevos, type Relevo } from '../comun/datos/horarios-clases';
import type { Destino, Fila } from '../comun/datos/importacion-horarios';
import { pedirAutorizacion } from '../comun/horarios/importar/dialogos';

const contarClases = ({ length }: readonly HorarioClase[]) => contar(length, 'clase', 'clases');

/** Names a group's lessons; of many only how many there are, and their subjects. */
function perdida([grupo, suyas]: [string, HorarioClase[]]) {
  const materias = agrupar(suyas, ({ materia }) => materia).map(([materia]) => materia);
  const cuales =
    suyas.length > 3
      ? `${contarClases(suyas)} de ${enumerar(materias, 3)}`
      : suyas.map((una) => `${una.materia}, ${cuando(una)}`).join('; ');
  return html`<li><b>${grupo}</b>: ${cuales}</li>`;
}

function loQueCambia({ propias, ajenas, sePuedeAgregar }: Relevo, esUnico: boolean) {
  const grupos = agrupar(propias, nombrarGrupoYTurno).map(([grupo, suyas]) => `${grupo} (${contarClases(suyas)})`);
  return html`
    ${
      propias.length
        ? html`<p class="mt-4">${sePuedeAgregar ? 'Se agregan al horario de' : 'Toman el lugar del horario de'} <b>${enumerar(grupos)}</b>.</p>
            <p class="mt-2">Con el ciclo en marcha vale desde ahora, también para las clases que faltan hoy. Si es para el lunes, autorízalo cuando terminen las de esta semana.</p>
            ${esUnico ? html`<p class="mt-2">Si es para <b>otro ciclo</b>, créalo antes en Ciclos escolares.</p>` : ''}`
        : ''
    }
    ${
      ajenas.length
        ? html`<p class="mt-4">Otros grupos pierden clases, porque comparten docente o aula:</p>
          <ul class="mt-2 grid gap-1 text-start">${agrupar(ajenas, nombrarGrupoYTurno).map(perdida)}</ul>`
        : ''
    }`;
}

/** Asks for which of two school years a timetable is. */
async function elegirCiclo(actual: Relevo, siguiente: Relevo): Promise<Relevo | undefined> {
  const { confirmado, alternativa } = await abrirDialogo({
    icono: 'question',
    titulo: '¿Para qué ciclo es este horario?',
    confirmar: siguiente.ciclo,
    alternativa: actual.ciclo,
    cancelar: 'Revisar más',
  });
  if (confirmado) return siguiente;
  return alternativa ? actual : undefined;
}

async function autorizar(cuantas: number, relevo: Relevo, esUnico: boolean): Promise<Destino | undefined> {
  const { ciclo, propias, ajenas, sePuedeAgregar } = relevo;
  const { confirmado, alternativa } = await pedirAutorizacion({
    titulo: '¿Autorizar implementación en lote?',
    icono: ajenas.length || !sePuedeAgregar ? 'warning' : 'question',
    contenido: html`
      <p>Se programarán formalmente <b>${cuantas} horarios de clase</b> en Tesmor${ciclo && html`, para <b>${ciclo}</b>`}.</p>
      ${loQueCambia(relevo, esUnico)}
      <p class="mt-4 text-xs text-ink-2">Quien reciba una materia que no daba a ese grupo queda asignado a ella, con las listas y las actividades calificadas de quien la deja.</p>`,
    alternativa: sePuedeAgregar && propias.length ? 'Reemplazar su horario' : undefined,
  });
  if (!confirmado && !alternativa) return undefined;
  const ceden = confirmado && sePuedeAgregar ? ajenas : [...propias, ...ajenas];
  return { periodoEscolar: ciclo, ceden: ceden.map(({ id }) => id) };
}

const NADA: Relevo = { ciclo: '', propias: [], ajenas: [], sePuedeAgregar: true };

export async function revisar(filas: readonly Fila[]): Promise<() => Promise<Destino | undefined>> {
  const relevos = await pedirRelevos(filas);
  return async () => {
    const [actual = NADA, siguiente] = relevos;
    const relevo = siguiente ? await elegirCiclo(actual, siguiente) : actual;
    return relevo && autorizar(filas.length, relevo, !siguiente);
  };
}
