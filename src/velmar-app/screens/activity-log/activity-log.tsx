import { useState } from 'preact/hooks';
import { obtenerBitacoraCalendario } from '../../data/api/wellbeing';
import type { ActivityLogMonth } from '../../engine/activity-log';
import { todayIsoDate } from '../../engine/clock';
import { bandOf } from '../../engine/time-bands';
import type { Root } from '../../root/contract';
import { Figures } from '../comun/figures';
import { IconButton } from '../comun/icon-button';
import { Retry } from '../comun/retry';
import { stateOf } from '../comun/state-of';
import { useAnswer } from '../comun/use-answer';
import { MonthCalendar } from './calendar';
import { DayCard } from './day';
import { Advice, Patterns } from './insights';
import { dayToShow, durationText, monthTitle, shiftMonth } from './month';

const MonthFigures = ({ resumenMes, patronesAnimo24x7: patterns }: ActivityLogMonth) => {
  const best = patterns?.mejorFranjaHoraria;
  const figures = [
    {
      caption: 'Tiempo Enfocado',
      figure: durationText(resumenMes.minutosEnfocadosTotales),
      detail: `${resumenMes.diasActivos} días con actividad`,
    },
    {
      caption: 'Tareas Logradas',
      figure: `${resumenMes.tareasCompletadas} / ${resumenMes.tareasProgramadas}`,
      detail: `${resumenMes.tasaCumplimientoPorcentaje}% de cumplimiento`,
    },
    {
      caption: 'Buzón Resueltos',
      figure: resumenMes.pendientesBuzonResueltos,
      detail: 'Ideas y pendientes despejados',
    },
    {
      caption: 'Pico de Energía',
      figure: best ? bandOf(best.franja).name : 'En calibración',
      detail: `Hora actual: ${patterns?.horaActual ?? '--:--'}`,
    },
    {
      caption: 'Check-ins Ánimo',
      figure: patterns?.totalCheckinsAnalizados ?? 0,
      detail: 'Monitoreo horario 24/7',
    },
  ];
  return <Figures label="El mes en cifras" of={figures} />;
};

export function ActivityLogScreen({ root }: { root: Root }) {
  const [month, setMonth] = useState(root.selectedDate.slice(0, 7));
  const [selected, setSelected] = useState('');
  const { data, failure, isLoading, reload } = useAnswer(
    () => obtenerBitacoraCalendario(month),
    'No se pudo cargar la bitácora de productividad.',
    { key: root.dashboard && `${month} ${stateOf(root.dashboard)}` },
  );
  const isOtherMonth = data?.mes !== month;
  const log = isOtherMonth && failure ? null : data;
  const day = log && dayToShow(log.dias, selected, todayIsoDate());

  return (
    <div class="space-y-4">
      <header class="flex flex-wrap items-center justify-between gap-x-6 gap-y-2">
        <div class="min-w-0 flex-1 basis-80">
          <p class="text-sm text-ink-2">Bitácora de Productividad y Ritmo Emocional 24/7</p>
          <h1 class="text-xl sm:text-2xl">Informe de Avances, Tiempos de Enfoque y Patrones Velmar</h1>
          <p class="mt-1 text-sm text-ink-2 narrow:hidden">
            Explora día por día tus minutos enfocados, tareas fijas y flexibles logradas, pendientes despejados del
            buzón y la evolución horaria de tu estado de ánimo con recomendaciones estratégicas.
          </p>
        </div>
        <div class="flex items-center gap-1">
          <IconButton icon="chevron_left" label="Mes anterior" onClick={() => setMonth(shiftMonth(month, -1))} />
          <span class="num min-w-36 text-center font-semibold" aria-live="polite">
            {monthTitle(month)}
          </span>
          <IconButton icon="chevron_right" label="Mes siguiente" onClick={() => setMonth(shiftMonth(month, 1))} />
          <IconButton icon="refresh" label="Actualizar bitácora" isBusy={isLoading} onClick={reload} />
        </div>
      </header>
      <Retry reason={failure} onRetry={reload} />
      {!log && isLoading && <div class="tesmor-loading tesmor-skeleton h-96" />}
      {log && (
        <div class={`space-y-4 ${isOtherMonth ? 'opacity-50' : ''}`} aria-busy={isOtherMonth}>
          <MonthFigures {...log} />
          <div class="grid grid-cols-1 items-start gap-4 xl:grid-cols-[minmax(0,3fr)_minmax(0,2fr)]">
            <MonthCalendar month={log.mes} days={log.dias} selected={day?.fecha} onSelect={setSelected} />
            {day ? (
              <DayCard day={day} root={root} />
            ) : (
              <p class="tesmor-card p-4">Selecciona un día del calendario para inspeccionar tus avances.</p>
            )}
          </div>
          <div class="grid grid-cols-1 items-start gap-4 lg:grid-cols-2">
            {log.patronesAnimo24x7 && <Patterns patterns={log.patronesAnimo24x7} />}
            <Advice log={log} root={root} />
          </div>
        </div>
      )}
    </div>
  );
}
