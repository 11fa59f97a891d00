// A module's exam: its questions, drawn once for each account, and its grade, which says who passes.
import { redondear } from '../../../runtime/formato/redondear';
import { leerGuardado } from '../almacen';
import type { ReactivoDeBanco } from '../banco';
import type { Reporte } from '../datos/progreso';
import { cuentaActual } from '../datos/sesion';
import { MINIMO, REACTIVOS } from '../modulos';
import { claveDeExamen, esDeOtroDispositivo, guardarPreguntas, obtenerIntento, type Respuestas } from './intentos';

export interface Pregunta {
  /** From 1. */
  num: number;
  /** The question's id in the bank. */
  idOriginal: string;
  contexto: string;
  pregunta: string;
  casuistica: string;
  opciones: { id: number; texto: string; correcta: boolean; justificacion: string }[];
}

/** Length from which the server takes an exam's answers. Shorter exams are from banks that it doesn't know. */
const MINIMO_PARA_DETALLE = 15;

export function barajar<Uno>(lista: readonly Uno[]): Uno[] {
  if (!Array.isArray(lista)) return [];
  const barajada = [...lista];
  for (let i = barajada.length - 1; i > 0; i--) {
    const j = Math.floor(Math.random() * (i + 1));
    [barajada[i], barajada[j]] = [barajada[j] as Uno, barajada[i] as Uno];
  }
  return barajada;
}

function leerExamen(clave: string, queja: string): Pregunta[] | undefined {
  try {
    const guardado: unknown = JSON.parse(leerGuardado(clave) || 'null');
    return Array.isArray(guardado) ? guardado : undefined;
  } catch (error) {
    console.warn(queja, error);
    return undefined;
  }
}

const sortear = (modulo: number, banco: readonly ReactivoDeBanco[], cantidad: number): Pregunta[] =>
  barajar(banco)
    .slice(0, cantidad)
    .map((reactivo, lugar) => ({
      num: lugar + 1,
      idOriginal: reactivo.id || `m${modulo}_q${lugar + 1}`,
      contexto: reactivo.contexto ?? '',
      pregunta: reactivo.pregunta,
      casuistica: reactivo.casuistica ?? '',
      opciones: barajar(reactivo.opciones).map(({ texto, correcta, justificacion, explicacion }, id) => ({
        id,
        texto,
        correcta: Boolean(correcta),
        justificacion: justificacion || explicacion || '',
      })),
    }));

/** Gives the account's exam, or draws a new one. After the attempt there are no new questions. */
export function prepararExamen(
  modulo: number,
  banco: readonly ReactivoDeBanco[],
  cantidad = REACTIVOS,
  cuenta = cuentaActual(),
): Pregunta[] {
  const intento = obtenerIntento(modulo, cuenta);
  if (intento && esDeOtroDispositivo(intento)) return [];
  const queja = `[EvaluacionEngine] Error ${intento ? 'recuperando examen guardado' : 'validando examen en sesión'}:`;
  const guardado = leerExamen(claveDeExamen(modulo, cuenta), queja);
  if (intento) return guardado ?? [];
  const esperadas = Array.isArray(banco) ? Math.min(cantidad, banco.length) : cantidad;
  if (guardado && esperadas > 0 && guardado.length === esperadas) return guardado;
  const preguntas = sortear(modulo, banco, cantidad);
  guardarPreguntas(modulo, preguntas, cuenta);
  return preguntas;
}

/** Grades an answered exam, and gives all that is kept of it. */
export function corregir(preguntas: Pregunta[], respuestas: Respuestas, minimo = MINIMO) {
  const aciertos = preguntas.filter(({ opciones }, lugar) => opciones[respuestas[lugar] ?? -1]?.correcta).length;
  const score = redondear((aciertos / preguntas.length) * 100, 0);
  return { aciertos, total: preguntas.length, score, aprobado: score >= minimo, respuestas, preguntas };
}

/** Gives the answers of the graded exam for the server, if they are known. */
export function detalleDeRespuestas(modulo: number, cuenta = cuentaActual()): Reporte['respuestasDetalle'] {
  const respuestas = obtenerIntento(modulo, cuenta)?.respuestas ?? {};
  const preguntas = leerExamen(claveDeExamen(modulo, cuenta), '[EvaluacionEngine] El examen guardado no se lee:') ?? [];
  if (preguntas.length < MINIMO_PARA_DETALLE || !Object.keys(respuestas).length) return undefined;
  return preguntas.map(({ idOriginal, pregunta, opciones }, lugar) => ({
    idOriginal: idOriginal ?? '',
    pregunta: pregunta ?? '',
    respuestaTexto: opciones?.[respuestas[lugar] ?? -1]?.texto ?? '',
  }));
}
