import { html, render } from 'lit-html';
import { barra } from '../../runtime/barra';
import { tiraDeCifras } from '../../runtime/cifras';
import { cicloDeHoy, haTerminado } from '../../runtime/datos/ciclo-de-hoy';
import { porId } from '../../runtime/elementos';
import { calcularDiasHabiles } from '../../runtime/formato/dias-habiles';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFecha, hoy, parseFechaSegura } from '../../runtime/formato/fecha';
import type { Ciclo } from '../comun/datos/ciclos';

const DIA_MS = 86_400_000;

/** Counts the days from now to the beginning of the last one. */
function diasRestantes({ fin }: Ciclo): number {
  const ultimo = parseFechaSegura(fin);
  return ultimo ? Math.max(0, Math.ceil((ultimo.getTime() - enLaEscuela().getTime()) / DIA_MS)) : 0;
}

const lineasDe = ({ nombre, inicio, fin }: Ciclo, transcurridos: number, totales: number) => [
  nombre ? `Ciclo escolar: ${nombre}` : 'Activo',
  `${formatearFecha(inicio)} al ${formatearFecha(fin)} · Calendario oficial`,
  `${transcurridos} de ${totales} días hábiles`,
];

const SIN_CICLO = [
  'Ciclo escolar en curso',
  'Cómputo en tiempo real de días lectivos y estado de captura de notas',
  'Inscripciones y notas activas',
];

const estadoDe = (ciclo: Ciclo | undefined): string =>
  ciclo ? (haTerminado(ciclo, hoy()) ? 'Terminado' : 'Vigente') : 'Inactivo';

function tarjeta(ciclo: Ciclo | undefined, estado: string) {
  const { transcurridos, totales, porcentaje } = calcularDiasHabiles(ciclo?.inicio, ciclo?.fin);
  const [nombre, fechas, dias] = ciclo ? lineasDe(ciclo, transcurridos, totales) : SIN_CICLO;
  return html`
    <div class="flex items-center justify-between gap-3 text-sm"><span>Ciclo lectivo activo</span><strong>${estado}</strong></div>
    <h2 class="mt-1 text-lg wrap-anywhere">${nombre}</h2>
    <p class="text-sm">${fechas}</p>
    <div class="mt-3 flex items-end justify-between gap-3"><span class="text-sm">Progreso lectivo (días hábiles transcurridos)<span class="block">${dias}</span></span><strong class="text-2xl">${porcentaje}%</strong></div>
    ${barra(porcentaje, 'mt-2 text-brand')}
    <div class="mt-2 flex justify-between gap-3 text-xs narrow:hidden"><span>${transcurridos} días hábiles${ciclo ? ' transcurridos' : ''}</span><span>${totales} días hábiles totales</span></div>`;
}

/** Shows how far the active cycle has got; of several, that of today. Without a list nothing is known. */
export function mostrarAvance(ciclos?: readonly Ciclo[]): void {
  const ciclo = ciclos && cicloDeHoy(ciclos, hoy());
  render(tarjeta(ciclo, ciclos ? estadoDe(ciclo) : '—'), porId('avance'));
  render(
    tiraDeCifras([
      { leyenda: 'Ciclos totales', valor: ciclos?.length },
      { leyenda: 'Ciclo activo', valor: ciclos && (ciclo?.nombre || 'Ninguno') },
      { leyenda: 'Período actual', valor: ciclos && (ciclo?.periodoActual || 'N/A') },
      { leyenda: 'Días restantes', valor: ciclos && (ciclo ? diasRestantes(ciclo) : 0) },
    ]),
    porId('cifras'),
  );
}
