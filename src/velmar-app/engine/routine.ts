// The tasks of a day that suits how somebody lives.
import type { LifeProfile } from './life-profile';
import type { TaskChanges } from './tasks';

export function routineFor(profile: LifeProfile, fechaProgramada: string): TaskChanges[] {
  const { estudia, trabaja, haceEjercicio, objetivosCortoPlazo, objetivosMedianoPlazo } = profile;
  const isMorning = profile.horarioPicoEnergia === 'MANANA';
  const study: TaskChanges = {
    titulo: 'Bloque de estudio profundo (Meta prioritaria)',
    descripcion: `Enfoque alineado a: ${objetivosCortoPlazo || 'Dominar temas clave'}`,
    tipoTarea: 'FIJA',
    horaInicio: isMorning ? '09:00' : '16:00',
    horaFin: isMorning ? '10:00' : '17:00',
    prioridad: 'ALTA',
    energiaRequerida: 'ALTA',
    categoria: 'ESTUDIO',
    minutosEstimados: 45,
    minutosDescansoSugerido: 10,
  };
  const work: TaskChanges = {
    titulo: 'Avance de entregable clave de trabajo',
    descripcion: `Misión flexible para avanzar ${objetivosMedianoPlazo || 'proyectos profesionales'}`,
    tipoTarea: 'FLEX',
    prioridad: 'ALTA',
    energiaRequerida: 'MEDIA',
    categoria: 'TRABAJO',
    minutosEstimados: 40,
    minutosDescansoSugerido: 8,
  };
  const exercise: TaskChanges = {
    titulo: 'Sesión de activación física y bienestar',
    descripcion: 'Recarga de energía física y claridad mental',
    tipoTarea: 'FLEX',
    prioridad: 'MEDIA',
    energiaRequerida: 'MEDIA',
    categoria: 'BIENESTAR',
    minutosEstimados: 30,
    minutosDescansoSugerido: 5,
  };
  const anything: TaskChanges = {
    titulo: 'Sesión Flowtime de enfoque en objetivo principal',
    descripcion: objetivosCortoPlazo || 'Avance estratégico del día',
    tipoTarea: 'FLEX',
    prioridad: 'ALTA',
    energiaRequerida: 'MEDIA',
    categoria: 'PERSONAL',
    minutosEstimados: 35,
    minutosDescansoSugerido: 7,
  };
  const theirs = [estudia && study, trabaja && work, haceEjercicio && exercise].filter((task) => !!task);
  return (theirs.length ? theirs : [anything]).map((task) => ({ ...task, fechaProgramada }));
}
