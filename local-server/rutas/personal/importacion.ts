/*
 * Takes a school's list of students in two requests: one only analyses it, the other imports it.
 * Importing goes row by row: each row is matched to a known student, completed with what the
 * school already has, then used to correct that student or enrol a new one. Whatever concerns
 * guardians is noted in one shared record while the rows pass. The steps that read that record run
 * after the last row, and the answer sums up both.
 */
import { esDeLaCurp } from '../../../src/runtime/formato/nombre-segun-curp';
import { sexoDeCurp } from '../../../src/runtime/formato/sexo';
import { enumerar, pluralizar } from '../../../src/runtime/formato/texto';
import { leerListaRecibida } from '../../archivos-recibidos/alumnos';
import type { Area } from '../../area';
import type { Alumno } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import type { FilaDeLista } from '../../tienda/personas/fila-de-lista';
import { alumnoConocido, analizarLista } from '../../tienda/personas/importacion';
import { esParteDeSuNombre } from '../../tienda/personas/nombre-de-lista';
import { corregir, inscribir } from '../../tienda/personas/padron';
import {
  corregirCorreos,
  desvincularCorridos,
  extranosQueAunVen,
  type PorVer,
  ponerTutorDeLista,
} from '../../tienda/tutores/en-la-lista';
import { exigir, filasDe, textoDe } from '../leer';
import { leerDatos } from './alumnos';

/** Students by the hundred, out of the schools' own lists. */
export const importacion: Area = ({ ruta, tienda }) => {
  ruta('POST', '/api/alumnos/import/preflight', 'personal:alumnos_agregar', ({ cuerpo }) => {
    // The rows come either already read, as an array, or as a file in base64 that is still to be
    // read.
    const lista = Array.isArray(cuerpo.alumnos)
      ? filasDe(cuerpo.alumnos)
      : leerListaRecibida(textoDe(cuerpo.base64), textoDe(cuerpo.nombreArchivo));
    exigir(lista.length, 'No se encontraron alumnos en el documento.');
    return analizarLista(tienda, lista);
  });

  /**
   * Tells whether a list's name is worse than the one that the school has: only a part of it, or not that of the CURP.
   */
  const sabeMenos = ({ Nombre_Completo }: FilaDeLista, alumno: Alumno): boolean => {
    const esSuyo = (nombre: string) => esDeLaCurp(nombre, alumno.CURP);
    const escrito = textoDe(Nombre_Completo);
    // A list's name loses in two cases: it is part of the school's, or only the school's fits the
    // CURP. If neither name fits the CURP, or both do, and it isn't a part, the list's name
    // stands.
    return esParteDeSuNombre(escrito, alumno.Nombre_Completo) || (esSuyo(alumno.Nombre_Completo) && !esSuyo(escrito));
  };

  /** Adds to a student's row what it leaves open: what a list doesn't have stays as the school has it. */
  const completar = (alumno: Alumno, fila: FilaDeLista): FilaDeLista => ({
    ...alumno,
    Nombre: '', // in a row, a part of the name as the list has it
    idTurno: alumno.Id_Turno,
    ...Object.fromEntries(Object.entries(fila).filter(([, valor]) => textoDe(valor))),
    ...(alumno.Sexo === sexoDeCurp(alumno.CURP) && { Sexo: alumno.Sexo }),
    ...(sabeMenos(fila, alumno) && { Nombre_Completo: alumno.Nombre_Completo, Nombre: '' }),
    Nro_de_Control: alumno.Nro_de_Control,
    curp: alumno.CURP,
  });

  ruta('POST', '/api/alumnos/importar', 'personal:alumnos_agregar', ({ cuerpo }) => {
    const { alumnos, skipExisting, crearCuentasTutores } = cuerpo;
    exigir(Array.isArray(alumnos), 'Faltan los alumnos por importar.');
    // One record for the whole request, since what one row says of a guardian may matter to
    // another.
    const porVer: PorVer = { conOtroTelefono: new Set(), sinVincular: new Set(), relevos: [], correos: new Map() };
    const { conOtroTelefono, sinVincular } = porVer;
    /** Imports a student, and tells whether it is somebody new. */
    const importar = (fila: FilaDeLista): boolean => {
      const conocido = alumnoConocido(tienda, fila);
      // Leaves before the guardian step too, so a skipped student keeps his guardians as they are.
      // The row still counts as a success.
      if (conocido && skipExisting) return false;
      // A known student's row is completed before it is read, so a blank cell erases nothing, and
      // his control number and CURP stay the school's whatever the list says.
      const datos = leerDatos(tienda, conocido ? completar(conocido, fila) : fila);
      if (conocido) corregir(tienda, conocido, datos);
      const alumno = conocido ?? inscribir(tienda, datos);
      // Comes last because the guardian is tied to a student who must already be enrolled.
      if (crearCuentasTutores) ponerTutorDeLista(tienda, alumno, fila, porVer);
      return !conocido;
    };
    let nuevos = 0;
    const detalle = filasDe(alumnos).map((fila, lugar) => {
      // Without a usable number of its own, a row goes by its place counted from 1: the first, at
      // index 0, is row 1.
      const cual = { fila: Number(fila._fila) || lugar + 1, nroControl: textoDe(fila.Nro_de_Control) };
      try {
        if (importar(fila)) nuevos++;
        return { success: true, ...cual };
      } catch (error) {
        // Only a refusal becomes a failed row and lets the next one go on; any other error ends
        // the request.
        if (!(error instanceof Rechazo)) throw error;
        // The details may be one text, several or none: flat evens out the first two, and trim
        // removes the space that a missing one leaves.
        return { success: false, ...cual, error: [error.message, error.extras.details].flat().join(' ').trim() };
      }
    });
    const fallidos = detalle.filter(({ success }) => !success).length;
    const exitosos = detalle.length - fallidos;
    // Of 10 rows with 2 refused and 5 new, 8 succeed and 3 were already enrolled.
    const yaEstaban = exitosos - nuevos;
    // These three need the record complete, so they can't move into the loop.
    const conCorreoAjeno = corregirCorreos(tienda, porVer);
    const corridos = desvincularCorridos(tienda, porVer);
    const extranos = extranosQueAunVen(tienda, porVer);
    const partes = [
      `${pluralizar(nuevos, 'alumno importado', 'alumnos importados')}.`,
      yaEstaban && `${pluralizar(yaEstaban, 'ya estaba inscrito', 'ya estaban inscritos')}.`,
      fallidos && `${pluralizar(fallidos, 'fila rechazada', 'filas rechazadas')}.`,
      conOtroTelefono.size &&
        `${pluralizar(conOtroTelefono.size, 'tutor conserva', 'tutores conservan')} el teléfono de su cuenta, distinto al de la lista: ${enumerar([...conOtroTelefono], 30)}. Si ya no es el suyo, corrígelo en Tutores.`,
      sinVincular.size &&
        `La lista no vincula a ${enumerar([...sinVincular], 30)}: la familia ya usa su cuenta, o la escuela lo había desvinculado. Si debe ver al alumno, vincúlalo en Tutores.`,
      corridos.length &&
        `Ya no ven al alumno de otra familia con quien los tenía una lista anterior: ${enumerar(corridos, 30)}.`,
      conCorreoAjeno.length &&
        `Ahora tienen el correo que era de otro tutor: ${enumerar(conCorreoAjeno, 30)}. Si la lista tiene corrida esa columna, corrígela e impórtala de nuevo.`,
      extranos.length &&
        `Aún puede ver al alumno su tutor anterior: ${enumerar(extranos, extranos.length)}. Si ya no debe, desvincula al alumno en Tutores.`,
    ];
    // One imported row is enough for success, and so is an empty list, which has no failures. Only
    // a list whose rows were all refused fails.
    return {
      success: exitosos > 0 || !fallidos,
      message: partes.filter(Boolean).join(' '),
      exitosos,
      fallidos,
      detalle,
    };
  });
};
