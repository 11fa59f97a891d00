// Shows what follows from the month's figures: patterns of mood, and advice.

import type { ActivityLogMonth } from '../../engine/activity-log';
import type { MoodPatterns } from '../../engine/mood-patterns';
import { TIME_BANDS } from '../../engine/planning-records';
import { bandOf } from '../../engine/time-bands';
import type { Root } from '../../root/contract';

export const Patterns = ({ patterns }: { patterns: MoodPatterns }) => (
  <section class="tesmor-card space-y-3 p-4">
    <header>
      <p class="text-sm text-ink-2">Inteligencia Conductual 24/7</p>
      <h2 class="text-lg">Patrones de Estado de Ánimo por Franja Horaria</h2>
    </header>
    <p class="num text-sm">{patterns.patronDetectadoResumen}</p>
    <ul class="divide-y divide-line">
      {TIME_BANDS.map((band) => {
        const { name, hours } = bandOf(band);
        const summary = patterns.resumenPorFranja?.find(({ franja }) => franja === band);
        const isNow = patterns.concienciaHorariaActual?.franjaHoraria === band;
        return (
          <li
            key={band}
            class={`num flex items-center gap-3 py-2 ${isNow ? '-mx-2 rounded-control bg-sunken px-2' : ''}`}
          >
            <div class="min-w-0 flex-1">
              <p class="flex flex-wrap items-center gap-x-2 text-sm font-semibold">
                {name} <span class="font-normal text-ink-2">{hours}</span>
                {isNow && <span class="tesmor-badge is-info">Franja actual</span>}
              </p>
              <p class="text-xs text-ink-2">
                {summary?.totalRegistros
                  ? `Ánimo dominante: ${summary.estadoDominante} • Energía prom: ${summary.energiaPromedio}/5`
                  : 'Sin check-ins suficientes en este bloque horario'}
              </p>
            </div>
            <span class="text-sm text-ink-2">{summary?.totalRegistros ?? 0} reg.</span>
          </li>
        );
      })}
    </ul>
    {patterns.consejoProductividadPersonalizado && (
      <p class="text-sm">
        <strong>Recomendación para tu ritmo horario:</strong> {patterns.consejoProductividadPersonalizado}
      </p>
    )}
  </section>
);

export const Advice = ({ log, root }: { log: ActivityLogMonth; root: Root }) => (
  <section class="tesmor-card space-y-3 p-4">
    <header>
      <p class="text-sm text-ink-2">Mentor Estratégico Velmar</p>
      <h2 class="text-lg">Recomendaciones Basadas en tus Resultados</h2>
    </header>
    <p class="text-sm text-ink-2">
      Velmar cruza tus sesiones de enfoque, cumplimiento de tareas fijas/flexibles, buzón de pendientes y ritmo
      emocional para sugerirte ajustes concretos:
    </p>
    <ol class="list-decimal space-y-2 pl-5">
      {(log.recomendacionesEstrategicas ?? []).map(({ id, titulo, detalle }) => (
        <li key={id}>
          <strong>{titulo}</strong>
          <p class="text-sm">{detalle}</p>
        </li>
      ))}
    </ol>
    <div class="flex flex-wrap gap-2">
      <button type="button" class="tesmor-btn" onClick={() => root.showView('buzon')}>
        Abrir Buzón de Pendientes
      </button>
      <button type="button" class="tesmor-btn" onClick={() => root.openMood('ANIMO')}>
        Evaluar mi ánimo y pendientes ahora
      </button>
    </div>
  </section>
);
