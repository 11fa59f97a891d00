/*
 * Asks how a thought from the inbox should become a task on the given date: flexible, or fixed
 * with a start and an end. The choices live in local state until the form is submitted, when they
 * are gathered into one conversion for `onConfirm`. The panel doesn't close itself after
 * confirming; its owner decides that once the outcome is known.
 */
import type { TargetedSubmitEvent } from 'preact';
import { useState } from 'preact/hooks';
import { defaultEndTime, proposedStart } from '../../engine/agenda-time';
import type { InboxConversion } from '../../engine/inbox';
import type { InboxItem, TaskType } from '../../engine/planning-records';
import { Panel } from '../comun/layer';
import { Segments } from '../comun/segments';
import { areWhole, WhenField } from '../comun/when-field';

/**
 * The order here is the order in which the choices are offered. The hint is shown only for the
 * chosen kind.
 */
const KINDS: { type: TaskType; label: string; hint: string }[] = [
  { type: 'FLEX', label: 'Misión flexible', hint: 'Sin hora rígida; según tu ánimo' },
  { type: 'FIJA', label: 'Horario fijo', hint: 'Auto-activa el reloj a su hora' },
];

interface ConvertPanelProps {
  item: InboxItem;
  /** YYYY-MM-DD */
  date: string;
  isBusy: boolean;
  onConfirm(conversion: InboxConversion): void;
  onClose(): void;
}

export function ConvertPanel({ item, date, isBusy, onConfirm, onClose }: ConvertPanelProps) {
  // The fallback of 45, also used for 0, serves the display and the proposed end. The conversion
  // still carries the item's own value, even when that is absent.
  const minutes = item.minutosRecomendados || 45;
  const [tipoTarea, setType] = useState<TaskType>('FLEX');
  const timesFrom = (horaInicio: string) => ({ horaInicio, horaFin: defaultEndTime(horaInicio, minutes) });
  // The initializer function runs on the first render only, so later renders don't replace times
  // that the person has changed.
  const [times, setTimes] = useState(() => timesFrom(proposedStart(date)));
  const { horaInicio } = times;
  // An end that is the same as the start would make the task take the whole day.
  const horaFin = times.horaFin === horaInicio ? defaultEndTime(horaInicio, minutes) : times.horaFin;
  // `noValidate` switches off the browser's own check on submit, so `areWhole` is what stops a
  // form with incomplete fields.
  const confirm = (event: TargetedSubmitEvent<HTMLFormElement>) => {
    event.preventDefault();
    if (!areWhole(event.currentTarget)) return;
    // Spreading `false` adds no properties: a FLEX conversion has no time keys at all, while a
    // FIJA one carries both.
    onConfirm({
      tipoTarea,
      fechaProgramada: date,
      ...(tipoTarea === 'FIJA' && { horaInicio, horaFin }),
      minutosEstimados: item.minutosRecomendados,
    });
  };
  // The footer is passed to the panel separately from the form, so the submit button is tied to it
  // by the form's id. Changing that id on one side only would leave the button without effect.
  const footer = (
    <>
      <button type="button" class="tesmor-btn" onClick={onClose}>
        Cancelar
      </button>
      <button
        type="submit"
        form="agendar-pensamiento"
        class="tesmor-btn is-primary"
        disabled={isBusy}
        aria-busy={isBusy}
      >
        Confirmar y agendar
      </button>
    </>
  );
  // A new start replaces both times, so an end that was set by hand is worked out again from the
  // recommended minutes. A new end leaves the start alone.
  return (
    <Panel title="Convertir pendiente en tarea" isBusy={isBusy} onClose={onClose} footer={footer}>
      <form id="agendar-pensamiento" class="space-y-5" noValidate onSubmit={confirm}>
        <div>
          <p class="text-lg font-semibold">{item.pensamiento}</p>
          <p class="num text-sm text-ink-2">
            Complejidad {(item.complejidadNivel ?? 'MEDIA').toLowerCase()} · Tiempo recomendado:{' '}
            <strong>{minutes} min</strong>
          </p>
        </div>
        <fieldset class="space-y-2">
          <legend class="num mb-2 font-semibold">¿Cómo quieres programarlo para el {date}?</legend>
          <Segments choices={KINDS.map(({ type, label }) => [type, label])} chosen={tipoTarea} onChoose={setType} />
          <p class="text-sm text-ink-2">{KINDS.find(({ type }) => type === tipoTarea)?.hint}</p>
        </fieldset>
        {tipoTarea === 'FIJA' && (
          <div class="grid grid-cols-2 gap-3">
            <WhenField
              id="inicio-pensamiento"
              type="time"
              label="Hora de inicio"
              value={times.horaInicio}
              onWhen={(start) => setTimes(timesFrom(start))}
            />
            <WhenField
              id="fin-pensamiento"
              type="time"
              label="Hora de fin"
              value={times.horaFin}
              onWhen={(horaFin) => setTimes({ ...times, horaFin })}
            />
          </div>
        )}
      </form>
    </Panel>
  );
}
