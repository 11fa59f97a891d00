import { escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { ClaseCargada } from '../clases/clase-cargada';
import { dibujar } from '../dibujo';
import { preguntarCualesValen } from '../notas/cuales-valen';
import { apuntar, borradorDe, conOtraGuardada, olvidar } from '../sin-guardar/borrador';

/** Has the teacher choose where others than the grades typed here were saved since. False when he wants to look first. */
export async function eligeEntreLasDos(clase: ClaseCargada): Promise<boolean> {
  const alumnos = conOtraGuardada(clase);
  if (!alumnos.length) return true;
  const borrador = borradorDe(clase);
  const deAqui = ({ id }: AlumnoCalificado) => borrador[id]?.calificacion ?? '';
  const elegidas = await preguntarCualesValen(
    alumnos.map((alumno) => ({
      nombre: alumno.nombre,
      guardada: escribirCalificacion(alumno.final),
      deAqui: escribirCalificacion(leerCalificacion(deAqui(alumno))),
    })),
    'Publicar las de aquí',
  );
  if (elegidas === 'guardadas') {
    olvidar(clase, Object.fromEntries(alumnos.map((alumno) => [alumno.id, { calificacion: deAqui(alumno) }])));
    dibujar();
  } else if (elegidas)
    apuntar(
      clase,
      alumnos.map((alumno) => [alumno, { calificacion: deAqui(alumno) }]),
    );
  return elegidas !== undefined;
}
