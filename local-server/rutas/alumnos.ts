/*
 * Serves staff lookups in the student register, either one student by id or a short list that
 * matches a term. Both answers pass through the same four-field view, so no other field of a
 * student leaves by these routes.
 */
import { coincide } from '../../src/runtime/formato/busqueda';
import type { Alumno } from '../modelo/tipos';
import { datos } from '../respuestas';
import type { Area } from '../servidor';
import { leerAlumno } from './leer';

/** Nobody reads further down a list of suggestions. */
const HALLADOS = 20;

const vista = ({ Id_Alumnado, Nro_de_Control, Nombre_Completo, Nombre }: Alumno) => ({
  Id_Alumnado,
  Nro_de_Control,
  Nombre_Completo,
  Nombre,
});

/** The school's register, as the staff look people up in it. */
export const alumnos: Area = ({ ruta, tienda }) => {
  const consultan = ['personal:alumnos', 'personal:justificaciones'] as const;

  ruta('GET', '/api/alumnos/:id', consultan, ({ params }) => datos(vista(leerAlumno(tienda, params.id))));

  // Deleted students are dropped before the cut, so they take up none of the 20 places.
  ruta('GET', '/api/alumnos/buscar', consultan, ({ consulta: { termino = '' } }) =>
    datos(
      [...tienda.alumnos.values()]
        .filter(
          ({ Estado_Alu, Nombre_Completo, Nro_de_Control }) =>
            Estado_Alu !== 'Eliminado' && coincide(termino, Nombre_Completo, Nro_de_Control),
        )
        .slice(0, HALLADOS)
        .map(vista),
    ),
  );
};
