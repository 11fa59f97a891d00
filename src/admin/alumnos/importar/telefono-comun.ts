import { agrupar } from '../../../runtime/agrupar';
import { normalizarTextoBusqueda } from '../../../runtime/formato/busqueda';
import { sonLasMismasPalabras } from '../../../runtime/formato/palabras';
import { leerTelefono } from '../../../runtime/formato/telefono';
import type { Fila } from '../../comun/datos/importacion';

/** Gives the letters of a CURP that brothers and sisters share: those of the surnames. */
const familiaDe = ({ datos: { curp = '' } }: Fila): string => `${curp[0]}${curp[2]}${curp.slice(13, 15)}`;

/** Gives the guardian's name as the list has it: whom the school knows by that telephone may be somebody else. */
const tutorEscrito = ({ datos: { NomTutor, Tutor_Nombre, Tutor_ApPaterno, Tutor_ApMaterno } }: Fila): string =>
  normalizarTextoBusqueda(NomTutor || [Tutor_Nombre, Tutor_ApPaterno, Tutor_ApMaterno].join(' '));

const esDeOtraFamilia = (una: Fila, otra: Fila): boolean =>
  familiaDe(una) !== familiaDe(otra) && !sonLasMismasPalabras(tutorEscrito(una), tutorEscrito(otra));

const SIN_CUENTA = { existe: false, esNuevo: false, nombre: '', apPaterno: '', apMaterno: '', nombreCompleto: '' };

/**
 * Takes from the guardians a telephone that the list gives to several families: it is the school's, or "5555555555", and
 * whoever is known by it would get somebody else's children.
 */
export function quitarTelefonosComunes(filas: readonly Fila[]): void {
  for (const [telefono, suyas] of agrupar(filas, ({ datos }) => leerTelefono(datos.Tutor_Telefono))) {
    if (!telefono || !suyas.some((una) => esDeOtraFamilia(una, suyas[0]))) continue;
    for (const fila of suyas) {
      const { datos, tutor } = fila;
      datos.Tutor_Telefono = '';
      fila.telefonoComun = telefono;
      const loConocenPorOtro = datos.Tutor_CURP || datos.Tutor_Email;
      fila.tutor = { ...tutor, telefono: '', ...(!loConocenPorOtro && { ...SIN_CUENTA, curp: '', email: '' }) };
    }
  }
}
