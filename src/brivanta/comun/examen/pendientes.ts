import type { Registro } from '../../../runtime/registro';
import { estaAbierto, estaAcreditado, type Progreso } from '../datos/progreso';
import { MODULOS } from '../modulos';
import { esAcreditable, type Intento, obtenerIntento } from './intentos';

function anotarCredito(progreso: Progreso, modulo: number, intento: Intento, respuesta: Registro): void {
  progreso[`M${modulo}_Completado`] = true;
  progreso.PorcentajeAvance = respuesta.porcentajeAvance || modulo * 20;
  progreso.ScorePromedio = respuesta.scorePromedio || Number(intento.score);
  progreso.ModuloActual = respuesta.moduloSiguiente || Math.min(5, modulo + 1);
  if (respuesta.estadoCertificado) progreso.EstadoCertificado = respuesta.estadoCertificado;
  if (respuesta.folioCertificado) progreso.FolioCertificado = respuesta.folioCertificado;
}

/**
 * Sends an account's passed exams that the server lacks, one after the other: each credited module opens the next.
 * `enviar` gives the server's answer, or nothing where it refused.
 */
export async function enviarPendientes(
  progreso: Progreso,
  cuenta: string,
  enviar: (modulo: number, intento: Intento) => Promise<Registro | null>,
): Promise<void> {
  if (!cuenta) return;
  for (const { numero } of MODULOS) {
    const intento = obtenerIntento(numero, cuenta);
    if (estaAcreditado(progreso, numero) || !estaAbierto(progreso, numero) || !esAcreditable(intento)) continue;
    const respuesta = await enviar(numero, intento);
    if (respuesta) anotarCredito(progreso, numero, intento, respuesta);
  }
}
