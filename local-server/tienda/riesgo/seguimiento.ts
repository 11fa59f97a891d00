import type { Anotacion } from '../../modelo/seguimiento';
import type { Alumno, Profesor } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { avisoSinEntrada } from '../asistencia/corte-tolerancia';
import { avisarDocentes, avisarPersonal, avisarTutores } from '../avisos/avisos';
import { trasladar } from '../personas/padron';
import type { Tienda } from '../tienda';
import { canalizar } from './intervenciones';

/** Takes a student off a list where he does not belong. He waits for the staff to find his class. */
export function marcarHuerfano(tienda: Tienda, alumno: Alumno, profesor: Profesor, motivo: string) {
  if (alumno.Estado_Alu === 'Huerfano') return;
  trasladar(tienda, alumno, { Estado_Alu: 'Huerfano' });
  avisarPersonal(tienda, alumno, {
    Tipo: 'ALUMNO_HUERFANO',
    Titulo: 'Alumno por reasignar',
    Mensaje: `${profesor.Nombre_Completo} retiró a ${alumno.Nombre_Completo} de su lista: ${motivo}.`,
    Prioridad: 'high',
    Origen_Rol: 'PROFESOR',
    Url: '/admin/alumnos.html',
    Id_Profesor: profesor.Id_Profesor,
  });
}

/** Tells a student's guardians that the gate has not seen him today. Gives how many were told. */
export function avisarSinEntrada(tienda: Tienda, alumno: Alumno): number {
  avisarTutores(tienda, alumno.Id_Alumnado, { ...avisoSinEntrada(alumno), Origen_Rol: 'PROFESOR' });
  return tienda.tutoresDe(alumno.Id_Alumnado).length;
}

const PUNTOS: Record<Anotacion['Severidad'], number> = { LEVE: 2, MODERADA: 5, GRAVE: 10, CRITICA: 15 };

/** Urgency of an entry for those who hear of it. */
export const PRIORIDADES = { LEVE: 'normal', MODERADA: 'normal', GRAVE: 'high', CRITICA: 'critical' } as const;

const esMerito = ({ Tipo }: Pick<Anotacion, 'Tipo'>): boolean => Tipo === 'Merito';

/** Lists what teachers hold against a student, whether they reported it or noted it in their log. */
export const incidenciasDe = (tienda: Tienda, { Id_Alumnado }: Alumno): Anotacion[] =>
  tienda.bitacora.filter((una) => una.Id_Alumnado === Id_Alumnado && !esMerito(una));

/** Gives what an entry adds to a student's early-warning points. */
export const puntosDe = (anotacion: Pick<Anotacion, 'Tipo' | 'Severidad'>): number =>
  esMerito(anotacion) ? 0 : PUNTOS[anotacion.Severidad];

export const esGrave = (anotacion: Pick<Anotacion, 'Tipo' | 'Severidad'>): boolean =>
  puntosDe(anotacion) >= PUNTOS.GRAVE;

const esSeveridad = (valor: string): valor is Anotacion['Severidad'] => valor in PUNTOS;

type Conducta = Pick<
  Anotacion,
  'Tipo' | 'Categoria' | 'Descripcion' | 'NotificarTutor' | 'CanalizarOrientacion' | 'firma'
>;

/** Tells the student's other teachers of a grave entry. */
function avisarColegas(
  tienda: Tienda,
  alumno: Alumno,
  { Id_Profesor }: Profesor,
  severidad: Anotacion['Severidad'],
  Mensaje: string,
) {
  avisarDocentes(
    tienda,
    alumno,
    {
      Tipo: 'INCIDENCIA_DISCIPLINARIA',
      Titulo: `Incidencia ${severidad === 'GRAVE' ? 'grave' : 'crítica'} de ${alumno.Nombre_Completo}`,
      Mensaje,
      Prioridad: PRIORIDADES[severidad],
      Origen_Rol: 'PROFESOR',
      Id_Profesor,
    },
    Id_Profesor,
  );
}

/** Writes an entry of the behaviour log and follows it up as the teacher asked. Gives the points it adds. */
export function anotarConducta(
  tienda: Tienda,
  alumno: Alumno,
  profesor: Profesor,
  { severidad, capturada, ...conducta }: Conducta & { severidad: string; capturada: number },
): number {
  const Severidad = esSeveridad(severidad) ? severidad : 'LEVE';
  const puntos = puntosDe({ ...conducta, Severidad });
  tienda.bitacora.unshift({
    Id_Bitacora: tienda.nuevoId(),
    Id_Alumnado: alumno.Id_Alumnado,
    Id_Profesor: profesor.Id_Profesor,
    Severidad,
    ...conducta,
    Fecha: momento(new Date(capturada)),
  });
  if (conducta.NotificarTutor)
    avisarTutores(tienda, alumno.Id_Alumnado, {
      Tipo: 'INCIDENCIA_DISCIPLINARIA',
      Titulo: `Nuevo registro de conducta de ${alumno.Nombre}`,
      Mensaje: conducta.Descripcion,
      Origen_Rol: 'PROFESOR',
    });
  if (puntos >= PUNTOS.GRAVE) avisarColegas(tienda, alumno, profesor, Severidad, conducta.Descripcion);
  if (conducta.CanalizarOrientacion)
    canalizar(tienda, alumno, profesor, {
      destinatario: 'ORIENTACION',
      motivo: 'CONDUCTA',
      observaciones: conducta.Descripcion,
    });
  return puntos;
}
