// Keeps a student's answers on the device until the server has them.
import { leerRegistro, numero, registroDe } from '../../runtime/registro';
import type { Seccion } from '../comun/datos/encuesta';
import { guardarPropio, leerPropio } from '../comun/datos-propios';
import { type Borrador, vigente } from './estado';

interface Avance {
  /** The section that is open, counted from 0. */
  paso: number;
  respuestas: Borrador;
}

export function leerAvance(secciones: Seccion[]): Avance {
  const guardado = leerRegistro(leerPropio('borrador_encuesta')) ?? {};
  const paso = numero(guardado, 'paso') ?? 0;
  return { paso: secciones[paso] ? paso : 0, respuestas: vigente(registroDe(guardado.respuestas), secciones) };
}

export const guardarAvance = ({ paso, respuestas }: Avance) =>
  guardarPropio('borrador_encuesta', JSON.stringify({ paso, respuestas }));

export const olvidarAvance = () => guardarPropio('borrador_encuesta', '');
