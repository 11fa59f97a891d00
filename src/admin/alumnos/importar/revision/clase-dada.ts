import { html } from 'lit-html';
import { confirmar } from '../../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../../runtime/avisos/dialogo';
import { nombrarGrupoYTurno } from '../../../../runtime/formato/grado';
import { enumerar, pluralizar } from '../../../../runtime/formato/texto';
import { leerCampo } from '../../../comun/borrador';
import type { Clase, Fila } from '../../../comun/datos/importacion';
import { PARTES } from '../clases/clase-escrita';
import { enRevision } from './en-revision';
import { cambiaDeClase, darClase } from './revision';

/** Writes the class that a student gets as people say it; empty where nothing of it is known. */
export function nombreDeClase(clase: Clase): string {
  const { plantel } = enRevision();
  const nombre = (parte: keyof Clase) => plantel[parte].find(({ id }) => id === clase[parte])?.nombre ?? clase[parte];
  return nombrarGrupoYTurno({ grado: nombre('Id_Grado'), grupo: nombre('Id_Grupo'), turno: nombre('idTurno') });
}

export const NOMBRES = { Id_Grado: 'Grado', Id_Grupo: 'Grupo', idTurno: 'Turno' } satisfies Clase;

const idDe = (parte: string) => `import-clase-${parte}`;

/** Asks for the class of one student. Tells whether he gets another one than before. */
export async function corregirClase(fila: Fila): Promise<boolean> {
  const { plantel } = enRevision();
  const { valor } = await abrirDialogo({
    titulo: `Grupo de ${fila.datos.Nombre_Completo || 'este alumno'}`,
    contenido: html`${PARTES.map(
      (parte) => html`<div class="tesmor-field mb-3 text-start"><label for=${idDe(parte)}>${NOMBRES[parte]}</label>
        <select id=${idDe(parte)} class="tesmor-input"><option value="">Elige...</option>${plantel[parte].map(
          ({ id, nombre }) => html`<option value=${id} .selected=${id === fila.clase[parte]}>${nombre}</option>`,
        )}</select></div>`,
    )}`,
    confirmar: 'Guardar',
    cancelar: 'Cancelar',
    alConfirmar(): Clase {
      const leer = (parte: keyof Clase) => leerCampo(idDe(parte), 'Elige grado, grupo y turno.');
      return { Id_Grado: leer('Id_Grado'), Id_Grupo: leer('Id_Grupo'), idTurno: leer('idTurno') };
    },
  });
  if (!valor || PARTES.every((parte) => valor[parte] === fila.clase[parte])) return false;
  darClase(fila, valor);
  return true;
}

/** Leaves enrolled students in their groups where an older list has others, unless the person wants them moved. */
export async function cuidarGrupos(filas: readonly Fila[]): Promise<void> {
  const cambian = filas.filter(cambiaDeClase);
  if (!cambian.length) return;
  const cuantos = pluralizar(cambian.length, 'alumno ya inscrito cambiaría', 'alumnos ya inscritos cambiarían');
  const cambios = cambian.map(
    ({ datos, claseActual, clase }) =>
      `${datos.Nombre_Completo} (de ${nombreDeClase(claseActual)} a ${nombreDeClase(clase)})`,
  );
  const losCambia = await confirmar({
    titulo: '¿Cambiarlos de grupo?',
    texto: `${cuantos} de grupo con esta lista: ${enumerar(cambios)}.`,
    confirmar: 'Sí, cambiar',
    cancelar: 'No, dejar en su grupo',
    enfocaCancelar: true,
  });
  if (!losCambia) for (const fila of cambian) darClase(fila, fila.claseActual);
}
