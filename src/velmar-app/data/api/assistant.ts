// Asks the server for what the assistant does: without a network there is none.
import { PLANTEL_DEL_RADAR } from '../../../runtime/ajustes';
import type { TaskRecord } from '../../engine/planning-records';
import { notifyDataSynced } from '../sync-state';
import { ask } from './ask';

type Id = number | string;

interface QuellinCommand {
  comando: string;
  /** The day that the person looks at, YYYY-MM-DD. */
  fechaReferencia: string;
}

export interface QuellinCommandResult {
  respuestaVoz: string;
  requiereConfirmacionL3?: boolean;
  accionPendienteL3?: { idAccion: Id } | null;
  puedeDeshacerUltima?: boolean;
  idAccionDeshacer?: Id | null;
}

export interface QuellinAction {
  idAccion: Id;
  /** L1 reads, L2 can be undone, L3 waits until the person confirms it. */
  nivelAutonomia: 'L1' | 'L2' | 'L3';
  herramienta: string;
  comandoOriginal?: string;
  estadoEjecucion: string;
  puedeDeshacer: boolean;
  revertida: boolean;
}

export interface QuellinMemory {
  idMemoria: Id;
  tipoMemoria: string;
  contenido: string;
  /** How well it fits what was searched for, from 0 to 1. */
  similitud?: number;
}

interface QuellinStatus {
  accionesRecientes?: QuellinAction[];
  memoriasRecientes?: QuellinMemory[];
}

interface NewMemory {
  tipoMemoria: string;
  contenido: string;
  etiquetas: string[];
  importancia: number;
}

export interface SchoolRadar {
  radarEscolar?: {
    totalAlumnosActivos: number;
    asistenciasHoy: number;
    faltasHoy: number;
    retardosHoy: number;
  };
  tareaSeguimientoCreada?: Pick<TaskRecord, 'titulo'> | null;
}

export interface PushDevice {
  endpoint: string;
  keys: { p256dh: string; auth: string };
  dispositivo: string;
}

/** Has the assistant do something, and lets every screen show what came of it. */
async function command<Answer>(path: string, body?: object): Promise<Answer> {
  const answer = await ask<Answer>('POST', path, body);
  notifyDataSynced();
  return answer;
}

export const obtenerEstadoQuellin = () => ask<QuellinStatus>('GET', '/quellin/status');

export const ejecutarComandoQuellin = (request: QuellinCommand) =>
  command<QuellinCommandResult>('/quellin/command', request);

export const revertirAccionQuellin = (idAccion: Id) => command<{ detalle?: string }>(`/quellin/undo/${idAccion}`);

export const confirmarAccionL3Quellin = (idAccion: Id) =>
  command<{ mensajeResumen: string; puedeDeshacer: boolean; idAccion: Id }>(`/quellin/confirm/${idAccion}`);

export const guardarMemoriaQuellin = (memory: NewMemory) => ask('POST', '/quellin/memories', memory);

export const buscarMemoriasQuellin = (text = '', limite = 8) =>
  ask<QuellinMemory[]>('GET', `/quellin/memories?q=${encodeURIComponent(text)}&limite=${limite}`);

export async function consultarRadarEscolarQuellin(agendar = false): Promise<SchoolRadar> {
  const path = `/quellin/radar-escolar?plantel=${PLANTEL_DEL_RADAR.id}&agendar=${agendar}`;
  const radar = await ask<SchoolRadar>('GET', path);
  if (radar.tareaSeguimientoCreada) notifyDataSynced();
  return radar;
}

export const sintetizarVozQuellin = (texto: string, voz = 'es-MX-DaliaNeural') =>
  ask<{ audioBase64?: string | null; mimeType?: string }>('POST', '/quellin/tts', { texto, voz });

/** Gives the key that the server signs its pushes with; empty where it sends none. */
export async function obtenerVapidPublicKeyVelmar(): Promise<string> {
  const answer = await ask<string | { vapidPublicKey?: string } | null>('GET', '/push/vapid-public-key');
  return ((typeof answer === 'string' ? answer : answer?.vapidPublicKey) ?? '').trim();
}

export const suscribirPushVelmar = (device: PushDevice) => ask('POST', '/push/subscribe', device);
