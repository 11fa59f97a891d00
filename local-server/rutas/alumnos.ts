import { coincide } from '../../src/runtime/formato/busqueda';
import { datos } from '../respuestas';
import type { Area } from '../servidor';
import { leerAlumno } from './leer';

/** Nobody reads further down a list of suggestions. */
const HALLADOS = 20;

/** The school's register, as the staff look people up in it. */
export const alumnos: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/alumnos/:id', 'personal:alumnos', ({ params }) => {
    const alumno = leerAlumno(tienda, params.id);
    return datos({
      Id_Alumnado: alumno.Id_Alumnado,
      Nro_de_Control: alumno.Nro_de_Control,
      Nombre_Completo: alumno.Nombre_Completo,
    });
  });

  ruta(
    'GET',
    '/api/alumnos/buscar',
    ['personal:alumnos', 'personal:justificaciones'],
    ({ consulta: { termino = '' } }) =>
      datos(
        [...tienda.alumnos.values()]
          .filter(
            ({ Estado_Alu, Nombre_Completo, Nro_de_Control }) =>
              Estado_Alu !== 'Eliminado' && coincide(termino, Nombre_Completo, Nro_de_Control),
          )
          .slice(0, HALLADOS)
          .map(({ Id_Alumnado, Nro_de_Control, Nombre_Completo, Nombre }) => ({
            Id_Alumnado,
            Nro_de_Control,
            Nombre_Completo,
            Nombre,
          })),
      ),
  );
};
