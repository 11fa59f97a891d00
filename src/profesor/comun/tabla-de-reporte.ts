import { vacio } from '../../runtime/avisos/vacio';
import { icono } from '../../runtime/icono';
import { type Columna, tabla } from '../../runtime/listas/tabla';

interface TablaDeReporte<Alumno> {
  /** The columns after the number in the list. */
  columnas: readonly Columna<Alumno>[];
  alumnos: readonly Alumno[];
  clave: (alumno: Alumno) => string;
  /** The text where the report has no students. */
  nadie: string;
}

/** A report's table of students, on the screen and on paper. Its looks are in `tabla-de-reporte.css`. */
export const tablaDeReporte = <Alumno extends { lugar: number }>({
  columnas,
  alumnos,
  clave,
  nadie,
}: TablaDeReporte<Alumno>) =>
  alumnos.length
    ? tabla({
        columnas: [{ titulo: '#', papel: 'orden', celda: ({ lugar }) => lugar }, ...columnas],
        filas: alumnos,
        clave,
      })
    : vacio({ icon: icono('groups'), title: nadie, description: '' });

/** Numbers the students: a search leaves each one's number as it is. */
export const enLista = <Alumno>(alumnos: readonly Alumno[]) =>
  alumnos.map((alumno, i) => ({ ...alumno, lugar: i + 1 }));
