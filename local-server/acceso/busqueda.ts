import type { FastifyRequest } from 'fastify';
import { coincide, normalizarTextoBusqueda } from '../../src/runtime/formato/busqueda';
import type { Escuela } from '../area';
import { type Alumno, dejoLaEscuela } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';
import { vistaAlumno } from '../vistas/perfil';
import { alumnoConCurp } from './cuentas';

/** Tells that there is such a student; the group only where two have the same name. */
function loQueSabeCualquiera(tienda: Tienda, activos: Alumno[], alumno: Alumno) {
  const { Id_Alumnado: idAlumnado, Nombre_Completo: nombreCompleto } = alumno;
  const nombre = normalizarTextoBusqueda(nombreCompleto);
  const homonimos = activos.filter((otro) => normalizarTextoBusqueda(otro.Nombre_Completo) === nombre);
  if (homonimos.length === 1) return { idAlumnado, nombreCompleto };
  const { grado, grupo, turno } = vistaAlumno(tienda, alumno);
  return { idAlumnado, nombreCompleto, grado, grupo, turno };
}

/**
 * Finds students before anybody is signed in: by control number, or by every word of a name. More is for who types the
 * whole CURP, which is the first password.
 */
export function buscarSinSesion(
  { tienda, tanteos }: Escuela,
  { ip }: FastifyRequest,
  escrito: string,
  paraQuienSabeLaCurp: (alumno: Alumno) => object,
) {
  tanteos.exigirPaciencia(ip, escrito);
  const suyo = alumnoConCurp(tienda, escrito);
  if (suyo) return { success: true, alumnos: [paraQuienSabeLaCurp(suyo)] };
  tanteos.anotarFallido(ip, escrito);
  const buscado = normalizarTextoBusqueda(escrito);
  const activos = [...tienda.alumnos.values()].filter((alumno) => !dejoLaEscuela(alumno));
  const hallados = activos.filter(
    ({ Nro_de_Control, Nombre_Completo }) =>
      buscado.length >= 3 && (Nro_de_Control.toLowerCase() === buscado || coincide(buscado, Nombre_Completo)),
  );
  return { success: true, alumnos: hallados.slice(0, 10).map((uno) => loQueSabeCualquiera(tienda, activos, uno)) };
}
