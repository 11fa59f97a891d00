import { porId } from '../../../runtime/elementos';
import { conMayuscula } from '../../../runtime/formato/palabras';
import { leerFormulario } from '../../../runtime/formulario/campos';
import type { ClaseElegida } from '../../comun/datos/alumnos';
import { PARTES } from '../partes';

/** Reads the class that a form holds, with how people call it: "Grado Tercero, Grupo B". */
export function leerClase(formulario: string, cual = ''): { clase: ClaseElegida; nombre: string } {
  const datos = leerFormulario(formulario);
  const elegidas = PARTES.filter((parte) => datos[parte + cual]);
  const textoDe = (parte: string) => {
    const lista = porId(formulario, HTMLFormElement).elements.namedItem(parte + cual);
    return lista instanceof HTMLSelectElement ? lista.selectedOptions[0]?.text : '';
  };
  return {
    clase: Object.fromEntries(elegidas.map((parte) => [parte, datos[parte + cual]])),
    nombre: elegidas.map((parte) => `${conMayuscula(parte)} ${textoDe(parte)}`).join(', '),
  };
}
