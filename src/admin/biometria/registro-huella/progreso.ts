import { escribir, mostrar, porId } from '../../../runtime/elementos';
import type { Calidad } from '../lector/lector';
import { CAPTURAS_REQUERIDAS } from './dedos';

export function mostrarAvance(tomadas: number): void {
  escribir('captura-cuenta', `${tomadas} / ${CAPTURAS_REQUERIDAS}`);
  porId('captura-barra').style.width = `${(tomadas / CAPTURAS_REQUERIDAS) * 100}%`;
  for (const [lugar, muestra] of [...porId('captura-muestras').children].entries()) {
    muestra.textContent = lugar < tomadas ? '✓' : `Muestra ${lugar + 1}`;
    muestra.classList.toggle('tomada', lugar < tomadas);
    muestra.classList.toggle('en-curso', lugar === tomadas);
  }
}

const PALABRAS: Record<string, number | undefined> = { excellent: 95, good: 80, fair: 55 };

function porcentajeDe(calidad: Calidad): number {
  if (typeof calidad === 'number') return Math.min(100, Math.max(0, Math.round(calidad)));
  return PALABRAS[calidad ?? ''] ?? 30;
}

const tonoDe = (porcentaje: number) => (porcentaje >= 80 ? 'text-ok' : porcentaje >= 50 ? 'text-warn' : 'text-bad');

export function mostrarCalidad(calidad: Calidad): void {
  const porcentaje = porcentajeDe(calidad);
  const barra = porId('calidad-barra');
  barra.style.width = `${porcentaje}%`;
  barra.className = tonoDe(porcentaje);
  mostrar(true, 'calidad');
}
