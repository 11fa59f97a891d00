import { type DictationContext, type PolishResult, polishDictation } from '../../engine/dictation';
import { defaultLifeProfile } from '../../engine/life-profile';
import { analyzeVoiceTask, type VoiceTaskAnalysis, type VoiceTaskRequest } from '../../engine/voice-task';
import { readRecord } from '../records';
import { ask, unlessReached } from './ask';

interface PolishRequest {
  textoDictado: string;
  contexto?: DictationContext;
  maxPalabras?: number;
}

export const analizarTareaPorVoz = (request: VoiceTaskRequest): Promise<VoiceTaskAnalysis> =>
  ask<VoiceTaskAnalysis>('POST', '/ia/analizar-tarea', request).catch(
    unlessReached(async () => {
      const { perfil } = (await readRecord('cachedLifeProfile')) ?? defaultLifeProfile();
      return analyzeVoiceTask(request, perfil);
    }),
  );

export const perfeccionarDictadoVoz = (request: PolishRequest): Promise<PolishResult> =>
  ask<PolishResult>('POST', '/ia/perfeccionar-dictado', request).catch(
    unlessReached(() => polishDictation(request.textoDictado, request.contexto, request.maxPalabras)),
  );
