import { type DictationContext, type PolishResult, polishDictation } from '../../engine/dictation';
import { defaultLifeProfile } from '../../engine/life-profile';
import { analyzeVoiceTask, type VoiceTaskAnalysis, type VoiceTaskRequest } from '../../engine/voice-task';
import { readRecord } from '../records';
import { isNetworkFailure, requestApi } from '../request-api';

export interface PolishRequest {
  textoDictado: string;
  contexto?: DictationContext;
  maxPalabras?: number;
}

async function ask<Answer>(path: string, question: object, here: () => Answer | Promise<Answer>): Promise<Answer> {
  try {
    return (await requestApi<Answer>(path, { method: 'POST', body: JSON.stringify(question) })).data;
  } catch (error) {
    if (!isNetworkFailure(error)) throw error;
    return here();
  }
}

export const analizarTareaPorVoz = (request: VoiceTaskRequest): Promise<VoiceTaskAnalysis> =>
  ask('/ia/analizar-tarea', request, async () => {
    const { perfil } = (await readRecord('cachedLifeProfile')) ?? defaultLifeProfile();
    return analyzeVoiceTask(request, perfil);
  });

export const perfeccionarDictadoVoz = (request: PolishRequest): Promise<PolishResult> =>
  ask('/ia/perfeccionar-dictado', request, () =>
    polishDictation(request.textoDictado, request.contexto, request.maxPalabras),
  );
