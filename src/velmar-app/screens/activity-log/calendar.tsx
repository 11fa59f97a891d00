import type { ActivityLogDay } from '../../engine/activity-log';
import { leadingCells, levelStyles, logWeekdayNames } from './month';

interface DayCellProps {
  day: ActivityLogDay;
  isSelected: boolean;
  onSelect(): void;
}

function DayCell({ day, isSelected, onSelect }: DayCellProps) {
  const level = levelStyles[day.nivelActividad] ?? levelStyles.SIN_REGISTRO;
  const mood = day.estadoAnimoDominante;
  return (
    <button
      type="button"
      class={`num flex min-h-16 min-w-0 flex-col items-start gap-0.5 overflow-hidden rounded-control border p-1 text-start text-[11px] leading-4 sm:min-h-24 sm:p-2 sm:text-xs ${level.cell} ${isSelected ? 'border-ink ring-2 ring-ink' : 'border-line'}`}
      aria-pressed={isSelected}
      title={mood ? `Ánimo predominante: ${mood}` : undefined}
      onClick={onSelect}
    >
      <span class="text-sm font-bold">{day.diaNumero || Number(day.fecha.slice(-2))}</span>
      <span class="sr-only">{level.label}</span>
      {day.minutosEnfocados > 0 && <span class="font-semibold">{day.minutosEnfocados}m</span>}
      {day.tareasTotales > 0 && (
        <span>
          {day.tareasCompletadas}/{day.tareasTotales}
        </span>
      )}
      {day.pendientesBuzonResueltos > 0 && <span class="narrow:hidden">+{day.pendientesBuzonResueltos} buzón</span>}
      {mood && <span class="text-ink-2 narrow:hidden">{mood.slice(0, 6)}</span>}
    </button>
  );
}

interface MonthCalendarProps {
  month: string;
  days: readonly ActivityLogDay[];
  selected: string | undefined;
  onSelect(date: string): void;
}

export const MonthCalendar = ({ month, days, selected, onSelect }: MonthCalendarProps) => (
  <section class="tesmor-card space-y-3 p-4 narrow:p-2">
    <header>
      <h2 class="text-lg">Mapa Mensual de Productividad</h2>
      <p class="text-sm text-ink-2 narrow:hidden">
        Haz clic en cualquier día para inspeccionar su informe detallado de enfoque y ánimo.
      </p>
      <ul class="mt-1 flex flex-wrap gap-x-4 text-xs">
        {(['Sobresaliente', 'Constante', 'Ligero'] as const).map((name) => (
          <li key={name} class="flex items-center gap-1.5">
            <span
              class={`size-3 rounded-tag border border-edge ${levelStyles[name.toUpperCase() as keyof typeof levelStyles].cell}`}
            />
            {name}
          </li>
        ))}
      </ul>
    </header>
    <div class="grid grid-cols-7 gap-1">
      {logWeekdayNames.map((name) => (
        <span key={name} class="text-center text-xs font-semibold text-ink-2">
          {name}
        </span>
      ))}
      {logWeekdayNames.slice(0, leadingCells(month)).map((name) => (
        <span key={`before ${name}`} />
      ))}
      {days.map((day) => (
        <DayCell key={day.fecha} day={day} isSelected={day.fecha === selected} onSelect={() => onSelect(day.fecha)} />
      ))}
    </div>
  </section>
);
