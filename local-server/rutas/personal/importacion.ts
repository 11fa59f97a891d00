import { contar } from '../../../src/runtime/formato/texto';
import { leerListaRecibida } from '../../archivos-recibidos/alumnos';
import type { Area } from '../../area';
import type { Alumno } from '../../modelo/tipos';
import { Rechazo } from '../../respuestas';
import {
  alumnoConocido,
  analizarLista,
  type FilaDeLista,
  puedeTenerCuenta,
  tutorDeFila,
} from '../../tienda/personas/importacion';
import { esSuNombreSinAcentos } from '../../tienda/personas/nombre-de-lista';
import { corregir, inscribir, ponerTutorPrincipal, tutorConocido } from '../../tienda/personas/padron';
import { exigir, filasDe, textoDe } from '../leer';
import { leerDatos } from './alumnos';

/** Students by the hundred, out of the schools' own lists. */
export const importacion: Area = ({ ruta, tienda }) => {
  ruta('POST', '/api/alumnos/import/preflight', 'personal:alumnos_agregar', ({ cuerpo }) => {
    const lista = Array.isArray(cuerpo.alumnos)
      ? filasDe(cuerpo.alumnos)
      : leerListaRecibida(textoDe(cuerpo.base64), textoDe(cuerpo.nombreArchivo));
    exigir(lista.length, 'No se encontraron alumnos en el documento.');
    return analizarLista(tienda, lista);
  });

  /** Adds to a student's row what it leaves open: what a list doesn't have stays as the school has it. */
  const completar = (alumno: Alumno, fila: FilaDeLista): FilaDeLista => ({
    ...{ Nombre_Completo: alumno.Nombre_Completo, Sexo: alumno.Sexo, Domicilio: alumno.Domicilio },
    ...{ Id_Grado: alumno.Id_Grado, Id_Grupo: alumno.Id_Grupo, idTurno: alumno.Id_Turno },
    ...Object.fromEntries(Object.entries(fila).filter(([, valor]) => textoDe(valor))),
    ...(esSuNombreSinAcentos(textoDe(fila.Nombre_Completo), alumno) && { Nombre_Completo: alumno.Nombre_Completo }),
    ...{ Nro_de_Control: alumno.Nro_de_Control, curp: alumno.CURP },
  });

  /** Sets a student's guardian. One whom the school knows keeps his name and telephone. */
  function ponerTutor(alumno: Alumno, fila: FilaDeLista) {
    const escrito = tutorDeFila(fila);
    const tutor = tutorConocido(tienda, escrito) ?? (puedeTenerCuenta(escrito) && escrito);
    if (tutor) ponerTutorPrincipal(tienda, alumno, tutor, { parentesco: textoDe(fila.Parentesco) });
  }

  ruta('POST', '/api/alumnos/importar', 'personal:alumnos_agregar', ({ cuerpo }) => {
    const { alumnos, skipExisting, crearCuentasTutores } = cuerpo;
    exigir(Array.isArray(alumnos), 'Faltan los alumnos por importar.');
    /** Imports a student, and tells whether it is somebody new. */
    const importar = (fila: FilaDeLista): boolean => {
      const conocido = alumnoConocido(tienda, fila);
      if (conocido && skipExisting) return false;
      const datos = leerDatos(tienda, conocido ? completar(conocido, fila) : fila);
      if (conocido) corregir(tienda, conocido, datos);
      const alumno = conocido ?? inscribir(tienda, datos);
      if (crearCuentasTutores) ponerTutor(alumno, fila);
      return !conocido;
    };
    let nuevos = 0;
    const detalle = filasDe(alumnos).map((fila, lugar) => {
      const cual = { fila: Number(fila._fila) || lugar + 1, nroControl: textoDe(fila.Nro_de_Control) };
      try {
        if (importar(fila)) nuevos++;
        return { success: true, ...cual };
      } catch (error) {
        if (!(error instanceof Rechazo)) throw error;
        return { success: false, ...cual, error: [error.message, error.extras.details].flat().join(' ').trim() };
      }
    });
    const fallidos = detalle.filter(({ success }) => !success).length;
    const exitosos = detalle.length - fallidos;
    const yaEstaban = exitosos - nuevos;
    const partes = [
      `${contar(nuevos, 'alumno importado', 'alumnos importados')}.`,
      yaEstaban && `${contar(yaEstaban, 'ya estaba inscrito', 'ya estaban inscritos')}.`,
      fallidos && `${contar(fallidos, 'fila rechazada', 'filas rechazadas')}.`,
    ];
    return {
      success: exitosos > 0 || !fallidos,
      message: partes.filter(Boolean).join(' '),
      exitosos,
      fallidos,
      detalle,
    };
  });
};
