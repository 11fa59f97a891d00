import { agrupar } from '../../../runtime/agrupar';
import { formatearHoraCorta } from '../../../runtime/formato/hora';
import { idDe, texto } from '../../../runtime/registro';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import { MARCA_EN_PALABRAS } from '../../comun/asistencia';
import { leerAlumnos } from '../../comun/datos/alumnos';
import { conSusNombres } from '../../comun/datos/clases';
import type { CapturaDeAsistencia } from '../almacen/capturas';
import type { Copias } from '../almacen/copias';

/** Writes the marks of a roll in words, for a teacher who has to enter them anew. */
export async function escribirLista(
  { id_horario_clase, fecha, asistencias }: CapturaDeAsistencia,
  copias: Copias,
): Promise<string> {
  const clases = ((await copias.obtenerClases(fecha)) ?? []).map(conSusNombres);
  const alumnos = leerAlumnos((await copias.obtenerAlumnosClase(id_horario_clase)) ?? []);
  const nombrar = (id: string) => alumnos.find((alumno) => alumno.id === id)?.nombre ?? `Alumno ${id}`;
  return [
    ...clases
      .filter((una) => idDe(una.Id_Horario_Clase) === idDe(id_horario_clase))
      .map((una) => `${texto(una, 'Nombre_Materia')}, ${formatearHoraCorta(texto(una, 'Hora_Inicio'))}`),
    ...agrupar(asistencias, (marca) => texto(marca, 'estado')).map(
      ([estado, suyas]) =>
        `${MARCA_EN_PALABRAS[estado as EstadoAsistencia] ?? estado}: ${suyas.map((marca) => nombrar(idDe(marca.id_alumnado))).join(', ')}`,
    ),
  ].join('\n');
}
