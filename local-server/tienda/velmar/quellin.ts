// Carries out the assistant's commands by their words.

import { normalizarTextoBusqueda } from '../../../src/runtime/formato/busqueda';
import { pluralizar } from '../../../src/runtime/formato/texto';
import { readBalance } from '../../../src/velmar-app/engine/balance';
import { todayIsoDate } from '../../../src/velmar-app/engine/clock';
import { isDone, isFixed, type TaskRecord } from '../../../src/velmar-app/engine/planning-records';
import { analyzeVoiceTask } from '../../../src/velmar-app/engine/voice-task';
import { readWhen } from '../../../src/velmar-app/engine/when';
import { Rechazo } from '../../respuestas';
import { contarJornadas } from '../asistencia/jornada';
import type { Tienda } from '../tienda';
import { guardarPensamiento } from './buzon';
import type { Persona } from './persona';
import { agregarTarea, cambiarTarea, quitarTarea } from './tareas';
import type { Velmar } from './velmar';

/** An action of the assistant. L1 reads, L2 can be undone, L3 waits until the person confirms it. */
interface Accion {
  idAccion: number;
  nivelAutonomia: 'L1' | 'L2' | 'L3';
  herramienta: string;
  comandoOriginal: string;
  estadoEjecucion: 'COMPLETADA' | 'PENDIENTE_CONFIRMACION';
  puedeDeshacer: boolean;
  revertida: boolean;
}

interface Memoria {
  idMemoria: number;
  tipoMemoria: string;
  contenido: string;
}

/** The outcome of a command, and how to take it back. */
interface Desenlace {
  respuesta: string;
  deshacer?: () => void;
  /** Does what the command asks, where that waits for the person's yes. */
  alConfirmar?: () => Desenlace;
}

interface Contexto {
  velmar: Velmar;
  persona: Persona;
  /** The school whose figures may be asked for. */
  tienda: Tienda;
  comando: string;
  fecha: string;
}

export interface Asistente {
  /** The newest come first. */
  acciones: (Accion & Pick<Desenlace, 'deshacer' | 'alConfirmar'>)[];
  memorias: Memoria[];
}

const palabrasDe = (texto: string) => new Set(normalizarTextoBusqueda(texto).match(/[a-z0-9]{3,}/g) ?? []);

/** Tells how much of a search a text holds, from 0 to 1. */
export function similitud(buscado: string, texto: string): number {
  const buscadas = palabrasDe(buscado);
  const suyas = palabrasDe(texto);
  return buscadas.size ? [...buscadas].filter((palabra) => suyas.has(palabra)).length / buscadas.size : 0;
}

/** Finds the task that a command names; of two with the same name that of the day which the person looks at. */
function tareaNombrada({ persona, comando, fecha }: Contexto): TaskRecord | undefined {
  const abiertas = persona.tareas.filter(({ estado }) => estado !== 'COMPLETADA');
  const esDelDia = ({ fechaProgramada }: TaskRecord) => Number(fechaProgramada === fecha);
  const [mejor] = abiertas
    .map((tarea) => ({ tarea, parecido: similitud(tarea.titulo, comando) }))
    .sort((una, otra) => otra.parecido - una.parecido || esDelDia(otra.tarea) - esDelDia(una.tarea));
  return mejor && mejor.parecido >= 0.5 ? mejor.tarea : undefined;
}

const NO_ENCONTRADA: Desenlace = { respuesta: 'No encontré esa tarea en tu agenda. Dime su nombre completo.' };

function mover({ velmar, persona }: Contexto, tareas: TaskRecord[], fecha: string): () => void {
  const movidas = tareas.map((tarea) => cambiarTarea(velmar, persona, tarea, { fechaProgramada: fecha }));
  return () => {
    for (const [lugar, { idTarea }] of movidas.entries()) {
      const ahora = persona.tareas.find((tarea) => tarea.idTarea === idTarea);
      const { fechaProgramada } = tareas[lugar] ?? {};
      if (ahora) cambiarTarea(velmar, persona, ahora, { fechaProgramada });
    }
  };
}

export function leerRadar(tienda: Tienda) {
  const activos = [...tienda.alumnos.values()].filter(({ Estado_Alu }) => Estado_Alu === 'Activo');
  const { vinieron, FALTA, RETARDO } = contarJornadas(tienda, activos, [tienda.reloj.hoy()]);
  return { totalAlumnosActivos: activos.length, asistenciasHoy: vinieron, faltasHoy: FALTA, retardosHoy: RETARDO };
}

function resumir({ persona, fecha }: Contexto): Desenlace {
  const delDia = persona.tareas.filter(({ fechaProgramada }) => fechaProgramada === fecha);
  const abiertas = delDia.filter(({ estado }) => estado !== 'COMPLETADA');
  const fijas = abiertas
    .filter(({ tipoTarea }) => tipoTarea === 'FIJA')
    .map((una) => `${una.titulo} a las ${una.horaInicio}`);
  const conFijas = fijas.length ? ` Con hora fija: ${fijas.join(', ')}.` : '';
  return { respuesta: `Hoy tienes ${abiertas.length} de ${delDia.length} misiones por hacer.${conFijas}` };
}

function reprogramar(contexto: Contexto): Desenlace {
  const { persona, velmar } = contexto;
  const hoy = todayIsoDate(velmar.reloj.ahora());
  const vencidas = persona.tareas.filter((una) => !isDone(una) && !isFixed(una) && una.fechaProgramada < hoy);
  if (!vencidas.length) return { respuesta: 'No tienes tareas vencidas. Vas al día.' };
  const cuantas = pluralizar(vencidas.length, 'tarea vencida', 'tareas vencidas');
  return { respuesta: `Pasé ${cuantas} a hoy.`, deshacer: mover(contexto, vencidas, hoy) };
}

function moverUna(contexto: Contexto): Desenlace {
  const tarea = tareaNombrada(contexto);
  if (!tarea) return NO_ENCONTRADA;
  const fecha = readWhen(contexto.comando, contexto.velmar.reloj.ahora()).namedDay;
  if (!fecha) return { respuesta: `¿A qué día muevo «${tarea.titulo}»? Dime, por ejemplo, «a mañana».` };
  return { respuesta: `Moví «${tarea.titulo}» al ${fecha}.`, deshacer: mover(contexto, [tarea], fecha) };
}

function crear(contexto: Contexto): Desenlace {
  const { velmar, persona, comando, fecha } = contexto;
  const textoDictado = comando.replace(/^\s*\w+\s+(una?\s+)?(tarea\s+)?/, '');
  const pedido = { textoDictado, fechaReferencia: fecha };
  const analisis = analyzeVoiceTask(pedido, persona.vida.perfil, velmar.reloj.ahora());
  if (!analisis.tareaSugerida.fechaProgramada)
    return { respuesta: '¿Para qué día? Dime la fecha, por ejemplo, «el viernes 16».' };
  const tarea = agregarTarea(velmar, persona, analisis.tareaSugerida);
  const aQueHora = tarea.horaInicio ? ` de ${tarea.horaInicio} a ${tarea.horaFin}` : '';
  return {
    respuesta: `Agendé «${tarea.titulo}» para el ${tarea.fechaProgramada}${aQueHora}.`,
    deshacer: () => quitarTarea(persona, persona.tareas.find(({ idTarea }) => idTarea === tarea.idTarea) ?? tarea),
  };
}

function eliminar(contexto: Contexto): Desenlace {
  const { persona } = contexto;
  const tarea = tareaNombrada(contexto);
  if (!tarea) return NO_ENCONTRADA;
  return {
    respuesta: `Voy a eliminar «${tarea.titulo}» del ${tarea.fechaProgramada}. Confírmalo para continuar.`,
    alConfirmar: () => {
      const ahora = persona.tareas.find(({ idTarea }) => idTarea === tarea.idTarea);
      if (!ahora) throw new Rechazo('CONFLICTO', `«${tarea.titulo}» ya no está en tu agenda.`);
      quitarTarea(persona, ahora);
      return { respuesta: `Eliminé «${ahora.titulo}».`, deshacer: () => persona.tareas.push(ahora) };
    },
  };
}

function anotarPensamiento({ velmar, persona, comando }: Contexto): Desenlace {
  const pensamiento = comando.replace(/^.*?buz[oó]n:?\s*/i, '');
  const guardado = guardarPensamiento(velmar, persona, { pensamiento });
  return {
    respuesta: `Guardé en tu buzón «${pensamiento}».`,
    deshacer: () => {
      persona.buzon = persona.buzon.filter(({ idPendiente }) => idPendiente !== guardado.idPendiente);
    },
  };
}

export function recordarDato(
  { velmar, persona }: Pick<Contexto, 'velmar' | 'persona'>,
  tipoMemoria: string,
  contenido: string,
) {
  const memoria = { idMemoria: velmar.nuevoId(), tipoMemoria, contenido };
  persona.asistente.memorias.unshift(memoria);
  return memoria;
}

function memorizar(contexto: Contexto): Desenlace {
  const { asistente } = contexto.persona;
  const memoria = recordarDato(contexto, 'PREFERENCIA', contexto.comando.replace(/^recuerda\s+(que\s+)?/i, ''));
  return {
    respuesta: `Lo recordaré: ${memoria.contenido}.`,
    deshacer: () => {
      asistente.memorias = asistente.memorias.filter((una) => una !== memoria);
    },
  };
}

function consultarRadar({ tienda }: Contexto): Desenlace {
  const { totalAlumnosActivos, asistenciasHoy, faltasHoy, retardosHoy } = leerRadar(tienda);
  return {
    respuesta: `${tienda.escuela.name}: hoy asistieron ${asistenciasHoy} de ${totalAlumnosActivos} alumnos, ${retardosHoy} con retardo, y faltaron ${faltasHoy}.`,
  };
}

const decirEquilibrio = ({ persona, fecha }: Contexto): Desenlace => {
  const { tituloEstado, puntajeEquilibrio } = readBalance(
    { tasks: persona.tareas, inbox: persona.buzon, moods: persona.animos },
    fecha,
  );
  return { respuesta: `${tituloEstado}. Tu equilibrio está en ${puntajeEquilibrio} de 100.` };
};

type Orden = [
  cuando: RegExp,
  herramienta: string,
  nivel: Accion['nivelAutonomia'],
  hacer: (contexto: Contexto) => Desenlace,
];

/** The assistant's commands. The first that fits is carried out. */
const ORDENES: Orden[] = [
  [/^recuerda\b/i, 'guardar_memoria', 'L2', memorizar],
  [/buz[oó]n/i, 'capturar_pensamiento', 'L2', anotarPensamiento],
  [/radar/i, 'consultar_radar_escolar', 'L1', consultarRadar],
  [/sem[aá]foro|equilibrio/i, 'leer_equilibrio', 'L1', decirEquilibrio],
  [/resumen/i, 'resumir_dia', 'L1', resumir],
  [/\b(elimina|borra|quita)/i, 'eliminar_tarea', 'L3', eliminar],
  [/vencid|\breprograma (mis|las) tareas/i, 'reprogramar_vencidas', 'L2', reprogramar],
  [/\b(mueve|reprograma|pasa|cambia)/i, 'mover_tarea', 'L2', moverUna],
  [/\b(crea|agenda|agrega|programa|anota)/i, 'crear_tarea', 'L2', crear],
];

const SIN_ORDEN = 'No entendí qué hacer. Prueba con crear, mover o eliminar una tarea.';

export function obedecer(contexto: Contexto) {
  const { velmar, persona, comando } = contexto;
  const [, herramienta, nivelAutonomia, hacer] = ORDENES.find(([cuando]) => cuando.test(comando)) ?? [];
  if (!herramienta || !nivelAutonomia || !hacer) return { respuestaVoz: SIN_ORDEN };
  const { respuesta, deshacer, alConfirmar } = hacer(contexto);
  const accion = {
    idAccion: velmar.nuevoId(),
    nivelAutonomia,
    herramienta,
    comandoOriginal: comando,
    estadoEjecucion: alConfirmar ? ('PENDIENTE_CONFIRMACION' as const) : ('COMPLETADA' as const),
    puedeDeshacer: deshacer !== undefined,
    revertida: false,
    deshacer,
    alConfirmar,
  };
  persona.asistente.acciones.unshift(accion);
  return {
    respuestaVoz: respuesta,
    requiereConfirmacionL3: alConfirmar !== undefined,
    accionPendienteL3: alConfirmar ? { idAccion: accion.idAccion } : null,
    puedeDeshacerUltima: accion.puedeDeshacer,
    idAccionDeshacer: accion.puedeDeshacer ? accion.idAccion : null,
  };
}

type Registrada = Asistente['acciones'][number];

export function revertir(accion: Registrada): string {
  if (!accion.deshacer || accion.revertida) throw new Rechazo('CONFLICTO', 'Esta acción ya no se puede deshacer.');
  accion.deshacer();
  accion.revertida = true;
  return `Listo, deshice lo que pediste con «${accion.comandoOriginal}».`;
}

export function confirmar(accion: Registrada) {
  if (!accion.alConfirmar) throw new Rechazo('CONFLICTO', 'Esta acción no espera confirmación.');
  const { respuesta, deshacer } = accion.alConfirmar();
  const puedeDeshacer = deshacer !== undefined;
  Object.assign(accion, { deshacer, alConfirmar: undefined, estadoEjecucion: 'COMPLETADA', puedeDeshacer });
  return { mensajeResumen: respuesta, puedeDeshacer, idAccion: accion.idAccion };
}
