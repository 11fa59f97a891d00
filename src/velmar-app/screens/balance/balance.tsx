/*
 * Draws the balance button with its small traffic light, and the panel that explains the reading
 * and offers relief. The answer of readBalanceOf feeds everything: the colour of its reading picks
 * one entry of LAMPS, from which button, panel title and legend take their words and classes,
 * while its overdue ids decide whether the move button appears. Opening the panel asks for a new
 * reading. Moving tasks refreshes the root data and then the reading, whereas the two other
 * shortcuts close the panel and hand over to another part of the app.
 */
import { useState } from 'preact/hooks';
import { pluralizar } from '../../../runtime/formato/texto';
import type { BalanceColor, BalanceReading } from '../../engine/balance';
import { hoursOf } from '../../engine/figures';
import type { Root } from '../../root/contract';
import { Figures } from '../comun/figures';
import { Icon } from '../comun/icon';
import { IconButton } from '../comun/icon-button';
import { Panel } from '../comun/layer';
import { Outcome } from '../comun/outcome';
import { Retry } from '../comun/retry';
import { stateOf } from '../comun/state-of';
import { useAnswer } from '../comun/use-answer';
import { type Moved, moveToTomorrow, readBalanceOf } from './move-overdue';

/**
 * What one colour looks like and says. `lit` and `bar` are CSS classes for the lamp and the
 * progress bar, `label` stands on the button, `state` is the panel's title where the reading
 * brings none, and `name` and `legend` fill the explanation of the three colours.
 */
interface Lamp {
  color: BalanceColor;
  lit: string;
  bar: string;
  label: string;
  state: string;
  name: string;
  legend: string;
}

/** The lamps of the traffic light, from its top. */
const LAMPS: readonly Lamp[] = [
  {
    color: 'ROJO',
    lit: 'bg-bad',
    bar: 'text-bad',
    label: 'Soltar carga',
    state: 'Demasiados frentes abiertos: pausa y aligera sin culpa',
    name: 'Rojo',
    legend: 'Agenda desbordada; momento de soltar y reprogramar.',
  },
  {
    color: 'NARANJA',
    lit: 'bg-warn',
    bar: 'text-warn',
    label: 'Atención suave',
    state: 'A punto de perder el equilibrio si sumas más carga',
    name: 'Naranja',
    legend: 'Cerca de perder el equilibrio; conviene dosificar.',
  },
  {
    color: 'VERDE',
    lit: 'bg-ok',
    bar: 'text-ok',
    label: 'En equilibrio',
    state: 'Todo marcha en armonía y con margen saludable',
    name: 'Verde',
    legend: 'Todo marcha en orden y con energía sostenible.',
  },
];

/** Finds the lit lamp; none without a reading, or for a colour that this version doesn't know. */
const lampOf = (reading: BalanceReading | undefined) => LAMPS.find(({ color }) => color === reading?.color);

/**
 * Draws the lit lamp larger and in its colour, the others small and faded; without a lamp all
 * three stay faded. It is hidden from screen readers, so whoever uses it has to give the state in
 * words, as the button does in its aria-label.
 */
const TrafficLight = ({ lamp }: { lamp: Lamp | undefined }) => (
  <span class="flex items-center gap-1 rounded-full bg-deep px-2 py-1.5 forced-color-adjust-none" aria-hidden="true">
    {LAMPS.map(({ color, lit }) => (
      <span
        key={color}
        class={`rounded-full ${color === lamp?.color ? `size-3.5 ${lit}` : 'size-2.5 bg-on-deep opacity-25'}`}
      />
    ))}
  </span>
);

/**
 * The committed load comes in minutes and goes through `hoursOf` before it gets its "h". Each
 * detected signal is its own list key, so the texts have to differ from one another.
 */
const Signals = ({ reading }: { reading: BalanceReading }) => {
  const { metricas } = reading;
  const figures = [
    { caption: 'Atrasadas', figure: metricas.tareasVencidas },
    { caption: 'Carga hoy', figure: `${hoursOf(metricas.minutosComprometidosHoy)} h` },
    { caption: 'Buzón activo', figure: metricas.pendientesBuzonActivos },
    { caption: 'Completadas', figure: metricas.tareasCompletadasHoy },
  ];
  return (
    <section class="space-y-3">
      <h3 class="text-base">Señales observadas hoy por Velmar</h3>
      <Figures of={figures} />
      <ul class="num list-disc space-y-1 pl-5 text-sm">
        {reading.factoresDetectados.map((signal) => (
          <li key={signal}>{signal}</li>
        ))}
      </ul>
    </section>
  );
};

/**
 * The score is taken as 0 to 100 and used twice: 72 gives "72/100" and a bar 72% wide. LAMPS is
 * copied before `reverse`, which works in place and would otherwise turn the shared traffic light
 * upside down at each render. The legend therefore runs from green to red, with a darker border
 * around the current colour.
 */
const Reading = ({ reading, lamp }: { reading: BalanceReading; lamp: Lamp | undefined }) => (
  <section class="space-y-3">
    <p class="text-sm text-ink-2">{reading.subtituloConciencia}</p>
    <p class="num font-semibold">Armonía vital: {reading.puntajeEquilibrio}/100</p>
    <div class={`tesmor-progress ${lamp?.bar ?? ''}`}>
      <span style={{ width: `${reading.puntajeEquilibrio}%` }} />
    </div>
    <p>{reading.mensajeEmpatico}</p>
    <dl class="grid gap-2 text-sm sm:grid-cols-3">
      {[...LAMPS].reverse().map(({ color, name, legend }) => (
        <div
          key={color}
          class={`rounded-control border p-2 ${color === lamp?.color ? 'border-ink' : 'border-line text-ink-2'}`}
        >
          <dt class="font-semibold">{name}</dt>
          <dd>{legend}</dd>
        </div>
      ))}
    </dl>
  </section>
);

/**
 * Worded for at least one moved task; the panel passes an empty text instead where the count is 0.
 */
const toldOf = ({ count, target }: Moved) =>
  `Listo: movimos ${pluralizar(count, 'pendiente atrasado', 'pendientes atrasados')} a mañana (${target}) como tareas flexibles para devolverte aire hoy.`;

/** Shows how full the selected day is: a small traffic light, and behind it what it means and what helps. */
export function BalanceSemaphore({ root }: { root: Root }) {
  const { selectedDate, dashboard, refreshRootData, openMood, showView } = root;
  // The key joins the selected date with the state of the dashboard, so that a change in either
  // gives a different key. As long as there is no dashboard, the key is that missing value itself.
  const { data, failure, isLoading, reload } = useAnswer(
    () => readBalanceOf(selectedDate),
    'No se pudo leer tu equilibrio.',
    { key: dashboard && `${selectedDate} ${stateOf(dashboard)}` },
  );
  const [isOpen, setOpen] = useState(false);
  const [isMoving, setMoving] = useState(false);
  const [moved, setMoved] = useState<Moved | null>(null);
  // A failure hides whatever `data` may still hold: the lamps go dark, the label becomes "Sin
  // lectura" and the move button disappears, so nobody acts on a reading that could not be
  // renewed.
  const reading = failure ? undefined : data?.reading;
  const overdue = failure ? [] : (data?.overdue ?? []);
  const lamp = lampOf(reading);
  const label = lamp?.label ?? 'Sin lectura';

  // Clears the result of an earlier move, which would otherwise greet the person again, and shows
  // the panel without waiting for the new reading.
  const open = () => {
    setMoved(null);
    setOpen(true);
    void reload();
  };
  // Makes a click handler that closes the panel first and acts afterwards, so the panel doesn't
  // stay open over the mood dialog or the inbox.
  const thenClose = (act: () => void) => () => {
    setOpen(false);
    act();
  };
  // Moves today's overdue tasks to the day after today, even if another day is selected.
  // `moveToTomorrow` turns a refusal into a result: with ids 4, 5 and 6 and a refusal at 5, the
  // count is 1, task 6 is not tried, and the panel shows both the success and the reason. The root
  // data refreshes in the background, but the reading is awaited, so the button stays disabled
  // until the overdue list is new.
  const move = async () => {
    setMoving(true);
    setMoved(await moveToTomorrow(overdue));
    void refreshRootData();
    await reload();
    setMoving(false);
  };

  // The title falls back with `||`, so an empty one from the reading also gives way to the lamp's
  // sentence, and that to "Tu equilibrio" where no lamp is lit.
  return (
    <>
      <button
        type="button"
        class="tesmor-btn px-2 narrow:px-1"
        title="Abrir agente guardián de equilibrio con semáforo IA"
        aria-label={`Semáforo de equilibrio Velmar: ${label}`}
        onClick={open}
      >
        <TrafficLight lamp={lamp} />
        <span class="narrow:hidden">
          Semáforo IA <span class="font-normal text-ink-2">{label}</span>
        </span>
      </button>
      {isOpen && (
        <Panel
          title={reading?.tituloEstado || lamp?.state || 'Tu equilibrio'}
          hint="Agente guardián de equilibrio IA"
          closeLabel="Cerrar semáforo de equilibrio"
          onClose={() => setOpen(false)}
        >
          <div class="space-y-6">
            <div class="flex items-center justify-between">
              <TrafficLight lamp={lamp} />
              <IconButton icon="refresh" label="Actualizar lectura de equilibrio" isBusy={isLoading} onClick={reload} />
            </div>
            <Retry reason={failure} onRetry={reload} />
            <Outcome text={moved?.count ? toldOf(moved) : ''} isGood />
            <Outcome text={moved?.refusal ?? ''} />
            {reading && <Reading reading={reading} lamp={lamp} />}
            <section class="grid gap-2">
              <h3 class="text-base">Atajos suaves para recuperar ligereza</h3>
              {overdue.length > 0 && (
                <button type="button" class="tesmor-btn is-primary" disabled={isMoving} onClick={move}>
                  {isMoving
                    ? 'Moviendo pendientes con suavidad...'
                    : `Mover ${pluralizar(overdue.length, 'pendiente vencido', 'pendientes vencidos')} a mañana sin culpa`}
                </button>
              )}
              <button type="button" class="tesmor-btn" onClick={thenClose(() => openMood('RULETA'))}>
                <Icon name="casino" />
                Girar ruleta para dar 1 paso
              </button>
              <button type="button" class="tesmor-btn" onClick={thenClose(() => showView('buzon'))}>
                <Icon name="mic" />
                Vaciar mente por voz en buzón
              </button>
            </section>
            {reading && <Signals reading={reading} />}
            <p class="text-sm text-ink-2">
              <strong>Conciencia tranquila, cero presión:</strong> este semáforo no existe para regañarte ni exigirte
              más. Es un radar sereno para que tengas presente cómo va tu carga hoy. Velmar busca funcionar como una
              extremidad indispensable de tu cuerpo, jamás como un peso extra.
            </p>
          </div>
        </Panel>
      )}
    </>
  );
}
