/*
 * Holds the state of a screen that talks to the assistant. The loaded status supplies recent
 * actions and memories, while each request the hook returns goes through `attempt`, which marks it
 * busy, clears the old error and turns a failure into text. What a request brings back lands in
 * `reply`, `found`, `radar` or `isPushActive`, and the caller gets a boolean instead of an
 * exception.
 */
import { useState } from 'preact/hooks';
import {
  buscarMemoriasQuellin,
  confirmarAccionL3Quellin,
  consultarRadarEscolarQuellin,
  ejecutarComandoQuellin,
  guardarMemoriaQuellin,
  obtenerEstadoQuellin,
  type QuellinAction,
  type QuellinMemory,
  revertirAccionQuellin,
  type SchoolRadar,
} from '../../data/api/assistant';
import type { Root } from '../../root/contract';
import { reasonOf } from '../comun/reason';
import { useAnswer } from '../comun/use-answer';
import { enablePushChannel } from './push';

/**
 * Undoing and confirming share 'action', and saving and searching share 'memory', so `busy` can't
 * tell the two of a pair apart.
 */
type Request = 'command' | 'action' | 'memory' | 'radar' | 'push';

const PUSH_ACTIVE = 'Canal proactivo de notificaciones Quellin registrado en TesmorLeads para este dispositivo.';
const PUSH_WHILE_OPEN =
  'Este dispositivo quedó registrado, pero su navegador no recibe avisos con la app cerrada: los mensajes de Quellin llegan solo mientras está abierta.';

export type CommandCentre = ReturnType<typeof useCommandCentre>;

export function useCommandCentre({ selectedDate, user }: Root) {
  const { data, failure, isLoading, reload } = useAnswer(
    obtenerEstadoQuellin,
    'No se pudo sincronizar el estado de Velmar Quellin.',
  );
  const [busy, setBusy] = useState<Request | null>(null);
  const [reply, setReply] = useState('');
  const [error, setError] = useState('');
  // Null means that no search is shown, and the recent memories stand in. An empty array is a
  // search without results, and `??` keeps it as an empty list.
  const [found, setFound] = useState<QuellinMemory[] | null>(null);
  const [radar, setRadar] = useState<SchoolRadar['radarEscolar']>();
  const [isPushActive, setPushActive] = useState(false);

  /** Runs one request, and gives whether it went well. */
  const attempt = async (request: Request, otherwise: string, act: () => Promise<void>): Promise<boolean> => {
    setBusy(request);
    setError('');
    try {
      await act();
      return true;
    } catch (problem) {
      // The failure ends here: callers must look at the returned boolean, since the promise
      // doesn't reject when `act` does.
      setError(reasonOf(problem, otherwise));
      return false;
    } finally {
      setBusy(null);
    }
  };

  /** Shows the assistant's answer. The log comes anew by itself, and with it the newest memories. */
  const answer = (text: string) => {
    setReply(text);
    // Drops search results, so that `memories` falls back to those of the loaded status.
    setFound(null);
  };

  return {
    isKnown: data !== null,
    failure,
    isLoading,
    reload,
    busy,
    reply,
    error,
    dismissError: () => setError(''),
    actions: data?.accionesRecientes ?? [],
    memories: found ?? data?.memoriasRecientes ?? [],
    radar,
    isPushActive,

    run: (comando: string) =>
      attempt('command', 'Error al procesar el comando en Quellin.', async () => {
        const { respuestaVoz } = await ejecutarComandoQuellin({ comando, fechaReferencia: selectedDate });
        answer(respuestaVoz);
      }),

    undo: ({ idAccion }: QuellinAction) =>
      attempt('action', 'No se pudo revertir la acción.', async () => {
        const { detalle } = await revertirAccionQuellin(idAccion);
        // `||` also replaces an empty detail, which `??` would let through as a blank reply.
        answer(detalle || 'Acción revertida con éxito.');
      }),

    confirm: ({ idAccion }: QuellinAction) =>
      attempt('action', 'No se pudo confirmar la acción Nivel L3.', async () => {
        const { mensajeResumen } = await confirmarAccionL3Quellin(idAccion);
        answer(mensajeResumen);
      }),

    remember: (contenido: string) =>
      attempt('memory', 'No se pudo guardar en la memoria vectorial.', async () => {
        const memory = { tipoMemoria: 'PREFERENCIA', contenido, etiquetas: ['centro_mando'], importancia: 4 };
        // Neither `reply` nor `found` changes here: the caller learns of the success from the
        // returned `true`.
        await guardarMemoriaQuellin(memory);
      }),

    search: (text: string) =>
      attempt('memory', 'No se pudo consultar la memoria semántica.', async () => {
        setFound(await buscarMemoriasQuellin(text));
      }),

    askRadar: (agendar: boolean) =>
      attempt('radar', 'No se pudo consultar el radar escolar Tesmor.', async () => {
        const { radarEscolar, tareaSeguimientoCreada: task } = await consultarRadarEscolarQuellin(agendar);
        setRadar(radarEscolar);
        // Without a created task the earlier reply stays, and only the radar changes.
        if (task) setReply(`Bloque ejecutivo agendado: «${task.titulo}».`);
      }),

    activatePush: () =>
      attempt('push', '', async () => {
        const isActive = await enablePushChannel(user.email);
        setPushActive(isActive);
        // False is no failure here: the request still gives `true`, and the reply explains that
        // messages come only while the app is open.
        setReply(isActive ? PUSH_ACTIVE : PUSH_WHILE_OPEN);
      }),
  };
}
