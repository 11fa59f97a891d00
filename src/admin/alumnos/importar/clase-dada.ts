import { html } from 'lit-html';
import { confirmar } from '../../../runtime/avisos/confirmacion';
import { decirError } from '../../../runtime/avisos/decir-error';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { mensajeDe } from '../../../runtime/controles';
import { nombrarGrupoYTurno } from '../../../runtime/formato/grado';
import { enumerar, pluralizar } from '../../../runtime/formato/texto';
import { leerCampo } from '../../comun/borrador';
import type { Fila } from '../../comun/datos/importacion';
import type { ClasesDelPlantel } from './clase-escrita';
import { enRevision, pedirClases } from './en-revision';
import { type ClaseElegida, cambiaDeClase, claseDe, darClase } from './revision';

/** Writes the class that a student gets as people say it; empty where nothing of it is known. */
export function nombreDeClase(clase: ClaseElegida): string {
  const { plantel } = enRevision();
  const nombre = (parte: keyof ClaseElegida) =>
    plantel?.[parte].find(({ id }) => id === clase[parte])?.nombre ?? clase[parte];
  return nombrarGrupoYTurno({ grado: nombre('Id_Grado'), grupo: nombre('Id_Grupo'), turno: nombre('idTurno') });
}

const PARTES = { Id_Grado: 'Grado', Id_Grupo: 'Grupo', idTurno: 'Turno' } satisfies ClaseElegida;

const idDe = (parte: string) => `import-clase-${parte}`;

async function preguntarClase(fila: Fila, actual: ClaseElegida, plantel: ClasesDelPlantel) {
  const partes = Object.keys(PARTES) as (keyof ClaseElegida)[];
  const { valor } = await abrirDialogo({
    titulo: `Grupo de ${fila.datos.Nombre_Completo || 'este alumno'}`,
    contenido: html`${partes.map(
      (parte) => html`<div class="tesmor-field mb-3 text-start"><label for=${idDe(parte)}>${PARTES[parte]}</label>
        <select id=${idDe(parte)} class="tesmor-input"><option value="">Elige...</option>${plantel[parte].map(
          ({ id, nombre }) => html`<option value=${id} .selected=${id === actual[parte]}>${nombre}</option>`,
        )}</select></div>`,
    )}`,
    confirmar: 'Guardar',
    cancelar: 'Cancelar',
    alConfirmar(): ClaseElegida {
      const leer = (parte: keyof ClaseElegida) => leerCampo(idDe(parte), 'Elige grado, grupo y turno.');
      return { Id_Grado: leer('Id_Grado'), Id_Grupo: leer('Id_Grupo'), idTurno: leer('idTurno') };
    },
  });
  return valor && partes.some((parte) => valor[parte] !== actual[parte]) ? valor : undefined;
}

/** Asks for the class of one student. Tells whether he gets another one than `elegida`, or the list, gives him. */
export async function corregirClase(fila: Fila, elegida: ClaseElegida): Promise<boolean> {
  const esta = enRevision();
  try {
    esta.plantel ??= await pedirClases();
  } catch (error) {
    await decirError(mensajeDe(error));
    return false;
  }
  const clase = await preguntarClase(fila, claseDe(fila, elegida), esta.plantel);
  if (clase) darClase(fila, clase, nombreDeClase(clase));
  return clase !== undefined;
}

/** Leaves enrolled students in their groups where an older list has others, unless the person wants them moved. */
export async function cuidarGrupos(filas: readonly Fila[], elegida: ClaseElegida): Promise<void> {
  const cambian = enRevision().plantel ? filas.filter((fila) => cambiaDeClase(fila, elegida)) : [];
  if (!cambian.length) return;
  const cuantos = pluralizar(cambian.length, 'alumno ya inscrito cambiaría', 'alumnos ya inscritos cambiarían');
  const cambios = cambian.map(
    (fila) =>
      `${fila.datos.Nombre_Completo} (de ${nombreDeClase(fila.claseActual)} a ${nombreDeClase(claseDe(fila, elegida))})`,
  );
  const losCambia = await confirmar({
    titulo: '¿Cambiarlos de grupo?',
    texto: `${cuantos} de grupo con esta lista: ${enumerar(cambios)}.`,
    confirmar: 'Sí, cambiar',
    cancelar: 'No, dejar en su grupo',
    enfocaCancelar: true,
  });
  if (!losCambia) for (const fila of cambian) fila.claseDada = fila.claseActual;
}
