// Requests of the roll call about single students: who is in the school but not in class, whom the gate or the list
// gets wrong, and who needs somebody else's help.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto } from '../../../runtime/registro';
import { type ClaseEnSuDia, pedirEnSuDia } from './listas';
import { atender } from './pase-lista';

const leerEvasion = (cruda: Registro) => ({
  id_alumnado: texto(cruda, 'id_alumnado'),
  nombre_completo: texto(cruda, 'nombre_completo'),
  nro_control: texto(cruda, 'nro_control'),
  aula: texto(cruda, 'aula'),
  foto: texto(cruda, 'foto'),
  minutos_vagando: numero(cruda, 'minutos_vagando') ?? 0,
  hora_acceso_plantel: texto(cruda, 'hora_acceso_plantel'),
  tutor_telefono: texto(cruda, 'tutor_telefono'),
});

/** A student who entered the school but is not in class. */
export type Evasion = ReturnType<typeof leerEvasion>;

export const pedirEvasiones = (clase: ClaseEnSuDia): Promise<Evasion[]> =>
  pedirEnSuDia('radar-evasion', clase, ({ evasiones }) => listaDe(evasiones, leerEvasion));

export interface Canalizacion {
  idAlumnado: string;
  idHorarioClase?: string;
  destinatario: string;
  motivo: string;
  observaciones: string;
}

/** Refers a student to an area of the school, which follows the case up. */
export const canalizar = (canalizacion: Canalizacion) =>
  pedir('/api/profesor-asistencia/canalizar', { cuerpo: canalizacion, aunqueSeCierre: true });

export const avisarInasistencia = (clase: ClaseEnSuDia, id: string) =>
  atender('notificar-inasistencia-plantel', clase, id);

export const registrarEntradaTardia = (clase: ClaseEnSuDia, id: string) => atender('marcar-retardo-plantel', clase, id);

export const reportarHuerfano = (clase: ClaseEnSuDia, id: string, motivo: string) =>
  atender('marcar-huerfano', clase, id, { motivo });
