import { type DictationContext, polishDictation } from '../../../src/velmar-app/engine/dictation';
import { analyzeVoiceTask } from '../../../src/velmar-app/engine/voice-task';
import type { Escuela } from '../../area';
import { datos } from '../../respuestas';
import { exigir, textoDe } from '../leer';
import { rutasPropias } from './ruta';

/** Marks the server's answers, which are otherwise like those of the device. */
const ORIGEN = { origenIA: 'VELMAR_SERVIDOR_LOCAL' };

export function analisisVelmar(escuela: Escuela) {
  const propia = rutasPropias(escuela);

  propia('POST', '/ia/analizar-tarea', ({ persona, cuerpo }) => {
    const textoDictado = textoDe(cuerpo.textoDictado);
    exigir(textoDictado, 'Dicta o escribe primero tu tarea.');
    const fechaReferencia = textoDe(cuerpo.fechaReferencia);
    const analisis = analyzeVoiceTask({ textoDictado, fechaReferencia }, persona.vida.perfil, escuela.reloj.ahora());
    return datos({ ...analisis, ...ORIGEN });
  });

  propia('POST', '/ia/perfeccionar-dictado', ({ cuerpo }) => {
    const contexto = (textoDe(cuerpo.contexto) || undefined) as DictationContext | undefined;
    const maxPalabras = Number(cuerpo.maxPalabras) || undefined;
    return datos({ ...polishDictation(textoDe(cuerpo.textoDictado), contexto, maxPalabras), ...ORIGEN });
  });
}
