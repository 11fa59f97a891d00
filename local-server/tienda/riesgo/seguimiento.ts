import { escribirDiaYMes } from '../../../src/runtime/formato/fecha';
import type { Anotacion } from '../../modelo/seguimiento';
import type { Alumno, Profesor } from '../../modelo/tipos';
import { momento } from '../../reloj';
import { avisarDeQueFalta, loQueSaben, seEnteran } from '../asistencia/avisos-del-dia';
import { archivarAviso, avisarDocentes, avisarPersonal, avisarTutores, retirarAvisos } from '../avisos/avisos';
import { trasladar } from '../personas/padron';
import type { Tienda } from '../tienda';
import { canalizar, dudarDeCanalizacion } from './intervenciones';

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

/**
 * Tells a student's guardians that the gate has not seen him, unless they know it today. Gives whether any of them
 * hears it.
 */
export function avisarSinEntrada(tienda: Tienda, alumno: Alumno): boolean {
  if (!seEnteran(tienda, alumno)) return false;
  if (loQueSaben(tienda, tienda.reloj.hoy()).get(alumno.Id_Alumnado) !== 'FALTA')
    avisarDeQueFalta(tienda, alumno, { Origen_Rol: 'PROFESOR' });
  return true;
}

const PUNTOS: Record<Anotacion['Severidad'], number> = { LEVE: 2, MODERADA: 5, GRAVE: 10, CRITICA: 15 };

/** Urgency of an entry for those who hear of it. */
export const PRIORIDADES = { LEVE: 'normal', MODERADA: 'normal', GRAVE: 'high', CRITICA: 'critical' } as const;

export const esMerito = ({ Tipo }: Pick<Anotacion, 'Tipo'>): boolean => Tipo === 'Merito';

/** Lists what teachers hold against a student, whether they reported it or noted it in their log. */
export const incidenciasDe = (tienda: Tienda, { Id_Alumnado }: Alumno): Anotacion[] =>
  tienda.bitacora.filter((una) => una.Id_Alumnado === Id_Alumnado && !esMerito(una));

/** Gives what an entry adds to a student's early-warning points. */
export const puntosDe = (anotacion: Pick<Anotacion, 'Tipo' | 'Severidad'>): number =>
  esMerito(anotacion) ? 0 : PUNTOS[anotacion.Severidad];

export const esGrave = (anotacion: Pick<Anotacion, 'Tipo' | 'Severidad'>): boolean =>
  puntosDe(anotacion) >= PUNTOS.GRAVE;

const LO_ATIENDE = 'Lo atiende orientación educativa.';

/**
 * Decides who hears of a log entry besides its author, and in which words. What is referred to counselling is for who
 * may open the student's case: other teachers hear at most that there is a demerit, and guardians that counselling sees
 * to it.
 */
function alcanceDe(anotacion: Anotacion) {
  const { Tipo, Descripcion, NotificarTutor, CanalizarOrientacion, firma } = anotacion;
  const esDemerito = Tipo === 'Demerito';
  const reservada = esDemerito ? { ...anotacion, Categoria: '', Descripcion: LO_ATIENDE } : undefined;
  const enExpediente = CanalizarOrientacion ? reservada : anotacion;
  return {
    enExpediente,
    aColegas: esGrave(anotacion) ? enExpediente?.Descripcion : undefined,
    /** A referral reaches them by a notice of its own. */
    alPersonal: !CanalizarOrientacion && (firma !== undefined || esGrave(anotacion)),
    aTutores: NotificarTutor ? (CanalizarOrientacion && !esDemerito ? LO_ATIENDE : Descripcion) : undefined,
  };
}

/** Lists what the log says of a student, as this teacher may read it. */
export const bitacoraPara = (tienda: Tienda, { Id_Alumnado }: Alumno, { Id_Profesor }: Profesor): Anotacion[] =>
  tienda.bitacora
    .filter((una) => una.Id_Alumnado === Id_Alumnado)
    .flatMap((una) => (una.Id_Profesor === Id_Profesor ? una : (alcanceDe(una).enExpediente ?? [])));

const esSeveridad = (valor: string): valor is Anotacion['Severidad'] => valor in PUNTOS;

type Conducta = Pick<
  Anotacion,
  'Tipo' | 'Categoria' | 'Descripcion' | 'NotificarTutor' | 'CanalizarOrientacion' | 'firma'
>;

function avisarDeAnotacion(
  tienda: Tienda,
  alumno: Alumno,
  { Id_Profesor, Nombre_Completo }: Profesor,
  anotacion: Anotacion,
): void {
  const { Id_Bitacora, Severidad, Categoria, Descripcion } = anotacion;
  const { aTutores, aColegas, alPersonal } = alcanceDe(anotacion);
  const Prioridad = PRIORIDADES[Severidad];
  const aviso = { Tipo: 'INCIDENCIA_DISCIPLINARIA', Origen_Rol: 'PROFESOR', interno: { Id_Bitacora } } as const;
  if (aTutores) {
    const Titulo = `Nuevo registro de conducta de ${alumno.Nombre}`;
    avisarTutores(tienda, alumno.Id_Alumnado, { ...aviso, Titulo, Mensaje: aTutores });
  }
  if (aColegas) {
    const Titulo = `Incidencia ${Severidad === 'GRAVE' ? 'grave' : 'crítica'} de ${alumno.Nombre_Completo}`;
    avisarDocentes(tienda, alumno, { ...aviso, Titulo, Mensaje: aColegas, Prioridad, Id_Profesor }, Id_Profesor);
  }
  if (alPersonal) {
    const Titulo = [`Incidencia de ${alumno.Nombre_Completo}`, Categoria].filter(Boolean).join(': ');
    const Mensaje = `${Nombre_Completo}: ${Descripcion}`;
    avisarPersonal(tienda, alumno, { ...aviso, Titulo, Mensaje, Prioridad, Id_Profesor });
  }
}

/** Writes an entry of the behaviour log and follows it up as the teacher asked. */
export function anotarConducta(
  tienda: Tienda,
  alumno: Alumno,
  profesor: Profesor,
  { severidad, capturada, ...conducta }: Conducta & { severidad: string; capturada: number },
): Anotacion {
  const anotacion: Anotacion = {
    Id_Bitacora: tienda.nuevoId(),
    Id_Alumnado: alumno.Id_Alumnado,
    Id_Profesor: profesor.Id_Profesor,
    Severidad: esSeveridad(severidad) ? severidad : 'LEVE',
    ...conducta,
    Fecha: momento(new Date(capturada)),
  };
  tienda.bitacora.unshift(anotacion);
  avisarDeAnotacion(tienda, alumno, profesor, anotacion);
  if (conducta.CanalizarOrientacion)
    canalizar(tienda, alumno, profesor, {
      destinatario: 'ORIENTACION',
      motivo: 'CONDUCTA',
      observaciones: conducta.Descripcion,
      Id_Bitacora: anotacion.Id_Bitacora,
    });
  return anotacion;
}

/**
 * Deletes an entry of the log. Nobody goes on reading it among the notices, and who may have acted on it hears of that.
 */
export function borrarAnotacion(tienda: Tienda, profesor: Profesor, una: Anotacion): void {
  const { Id_Bitacora, Id_Alumnado, Fecha, NotificarTutor } = una;
  tienda.bitacora.splice(tienda.bitacora.indexOf(una), 1);
  const suyos = tienda.avisos.filter(({ interno }) => interno?.Id_Bitacora === Id_Bitacora);
  retirarAvisos(tienda, (aviso) => suyos.includes(aviso));
  const alumno = tienda.alumnos.get(Id_Alumnado);
  if (!alumno) return;
  dudarDeCanalizacion(tienda, alumno, profesor, Id_Bitacora);
  const avisoDe = (nombre: string) =>
    ({
      Tipo: 'INCIDENCIA_DISCIPLINARIA',
      Titulo: 'Registro de conducta retirado',
      Mensaje: `El registro de conducta de ${nombre} del ${escribirDiaYMes(Fecha)} ya no está en su expediente.`,
      Origen_Rol: 'PROFESOR',
    }) as const;
  if (NotificarTutor) avisarTutores(tienda, Id_Alumnado, avisoDe(alumno.Nombre));
  for (const { portal, destinatario, Tipo, Url, Leida, lectores } of suyos)
    if (portal !== 'tutor' && Tipo === 'INCIDENCIA_DISCIPLINARIA' && (Leida || lectores))
      archivarAviso(tienda, { portal, destinatario }, { ...avisoDe(alumno.Nombre_Completo), Id_Alumnado, Url });
}
