import type { ReactivoDeBanco } from '../../../src/brivanta/comun/banco';
import { REACTIVOS } from '../../../src/brivanta/comun/modulos';
import { BANCO_REACTIVOS_MODULO1 } from '../../../src/brivanta/modulo1/banco';
import { BANCO_REACTIVOS_MODULO2 } from '../../../src/brivanta/modulo2/banco';
import { BANCO_REACTIVOS_MODULO3 } from '../../../src/brivanta/modulo3/banco';
import { BANCO_REACTIVOS_MODULO4 } from '../../../src/brivanta/modulo4/banco';
import { BANCO_REACTIVOS_MODULO5 } from '../../../src/brivanta/modulo5/banco';
import { exigir, filasDe } from '../leer';

const BANCOS = [
  BANCO_REACTIVOS_MODULO1,
  BANCO_REACTIVOS_MODULO2,
  BANCO_REACTIVOS_MODULO3,
  BANCO_REACTIVOS_MODULO4,
  BANCO_REACTIVOS_MODULO5,
];

const esCorrecta = ({ opciones }: ReactivoDeBanco, respuesta: unknown) =>
  opciones.some(({ texto, correcta }) => correcta && texto === respuesta);

/** Works out an exam's score from its answers, in per cent: whoever sends them may say any score. */
export function puntajeDe(modulo: number, respuestasDetalle: unknown): number {
  const respuestas = new Map(
    filasDe(respuestasDetalle).map(({ idOriginal, respuestaTexto }) => [idOriginal, respuestaTexto]),
  );
  const examen = (BANCOS[modulo - 1] ?? []).filter(({ id }) => respuestas.has(id));
  exigir(examen.length === REACTIVOS, `No se puede acreditar el módulo sin las ${REACTIVOS} respuestas de su examen.`);
  const aciertos = examen.filter((reactivo) => esCorrecta(reactivo, respuestas.get(reactivo.id))).length;
  return (aciertos / REACTIVOS) * 100;
}
