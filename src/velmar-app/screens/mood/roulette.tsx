/*
 * Offers one pending activity per spin, which the user can take, pass over or leave. `useRoulette`
 * owns the request and its state; `RouletteView` draws the wheel, the two filters and the spin
 * button, and shows `Outcome` once a spin has ended. The angle and the filters come from
 * `useKept`, while the outcome, the failure and the passed-over activities belong to the hook
 * itself. The hook hands `failure` to its caller, as the view does not draw it.
 */
import { useRef, useState } from 'preact/hooks';
import { esperar } from '../../../runtime/esperar';
import { girarRuletaActividades } from '../../data/api/wellbeing';
import type { RouletteCandidate, RouletteSpin } from '../../engine/roulette';
import { Icon } from '../comun/icon';
import { useIsHere } from '../comun/is-here';
import { reasonOf } from '../comun/reason';
import { useKept } from './kept';

/**
 * Used both for the wheel's transition and for the shortest wait in `turn`. The two must agree, or
 * the outcome would appear while the wheel is still moving, or after a pause.
 */
const TURN_MS = 900;

export function useRoulette(date: string) {
  const { kept, keep } = useKept();
  const [spin, setSpin] = useState<RouletteSpin | null>(null);
  const [isSpinning, setSpinning] = useState(false);
  const [failure, setFailure] = useState<string | null>(null);
  // A ref rather than state, because nothing drawn depends on it. It gathers uids for as long as
  // the component lives, and changing the filters does not clear it.
  const passedOver = useRef(new Set<string>());
  const isHere = useIsHere();

  // Runs one spin. With `passes` the activity on show is excluded from this request and later
  // ones; without it the same activity may come up again.
  const turn = async (passes = false) => {
    // A call made during a spin is dropped, so the angle, the request and the outcome belong to
    // one spin at a time.
    if (isSpinning) return;
    // Has to come before the request is built, or the activity just passed over could be drawn
    // again at once.
    if (passes && spin?.seleccion) passedOver.current.add(spin.seleccion.uid);
    setFailure(null);
    setSpinning(true);
    // Adds three full turns plus 0 to 359 degrees to the previous angle, so the wheel keeps
    // turning the same way: from 0, a random 0.5 gives 1260, and the next spin starts from there.
    keep({ angle: kept.angle + 1080 + Math.floor(Math.random() * 360) });
    const request = {
      excluirIds: [...passedOver.current],
      incluirBuzon: kept.includesInbox,
      soloHoy: kept.isDayOnly,
      fecha: date,
    };
    // The catch turns a rejection into a value, so a failure also waits for the wheel. Without it
    // `Promise.all` would reject at once and `isSpinning` would stay true. An answer after 200 ms
    // is shown at about 900, one after 1500 ms at about 1500.
    const [answer] = await Promise.all([
      girarRuletaActividades(request).catch((error: Error) => error),
      esperar(TURN_MS),
    ]);
    // Checked after the wait, since the user may have left meanwhile; no state is set then.
    if (!isHere()) return;
    // A failure leaves the previous `spin` in place, so the earlier outcome comes back into view
    // once the spinning ends.
    if (answer instanceof Error) setFailure(reasonOf(answer, 'No pudimos girar la ruleta en este momento.'));
    else setSpin(answer);
    setSpinning(false);
  };

  return { ...kept, keep, spin, isSpinning, failure, turn };
}

/**
 * Derived from the hook, so the props of the views follow whatever it returns.
 */
type Roulette = ReturnType<typeof useRoulette>;

/** The wheel is decoration: where it stops says nothing about what comes out. */
const Wheel = ({ angle, isSpinning }: Pick<Roulette, 'angle' | 'isSpinning'>) => (
  <div class="relative mx-auto size-44 flex-none" aria-hidden="true">
    <div
      class="size-full rounded-full border-4 border-ink"
      style={{
        background:
          'conic-gradient(var(--color-chart-1) 0 60deg, var(--color-chart-4) 0 120deg, var(--color-chart-3) 0 180deg, var(--color-chart-2) 0 240deg, var(--color-chart-5) 0 300deg, var(--color-brand) 0)',
        transform: `rotate(${angle}deg)`,
        transition: isSpinning
          ? `transform ${TURN_MS}ms cubic-bezier(0.16, 0.88, 0.3, 1.05)`
          : 'transform 0.3s ease-out',
      }}
    />
    <span class="absolute -top-2 left-1/2 -translate-x-1/2 text-4xl leading-none text-ink">
      <Icon name="keyboard_arrow_down" />
    </span>
  </div>
);

interface RouletteViewProps {
  roulette: Roulette;
  onAccept(chosen: RouletteCandidate): void;
  onClose(): void;
}

/**
 * The intersected type demands a non-null `spin`, so the caller has to check it first. The card
 * comes above the controls on narrow screens and returns to source order from `lg` up.
 */
const Outcome = ({ roulette, onAccept, onClose }: RouletteViewProps & { roulette: { spin: RouletteSpin } }) => {
  const { seleccion, mensajeRuleta, totalCandidatos } = roulette.spin;
  // A spin can succeed without finding a candidate. That is an answer, not a failure, and its own
  // message is shown.
  if (!seleccion)
    return (
      <section class="tesmor-empty order-first lg:order-none" aria-live="polite">
        <Icon name="casino" />
        <strong>No encontramos actividades pendientes para girar</strong>
        <p>{mensajeRuleta}</p>
      </section>
    );
  return (
    <section class="tesmor-card order-first space-y-3 p-4 lg:order-none" aria-live="polite">
      <p class="flex flex-wrap gap-2">
        <span class="tesmor-badge is-info">
          {seleccion.origen === 'BUZON'
            ? 'Pendiente de Buzón Nube'
            : `Tarea ${seleccion.tipoTarea || 'FLEX'} de agenda`}
        </span>
        <span class="tesmor-badge num">{seleccion.minutosEstimados} min sugeridos</span>
      </p>
      <h3 class="text-xl">{seleccion.titulo}</h3>
      {seleccion.descripcion && <p class="text-sm text-ink-2">{seleccion.descripcion}</p>}
      <p>{mensajeRuleta}</p>
      <div class="flex flex-wrap gap-2">
        <button type="button" class="tesmor-btn is-primary flex-1" onClick={() => onAccept(seleccion)}>
          <Icon name="play_arrow" />
          Sí, hacer esta actividad ahora
        </button>
        <button type="button" class="tesmor-btn flex-1" onClick={() => roulette.turn(true)}>
          Pasar y girar otra
        </button>
      </div>
      <p class="num text-sm text-ink-2">Candidatos disponibles: {totalCandidatos} actividades</p>
      <button type="button" class="tesmor-link" onClick={onClose}>
        No hacer ninguna por ahora
      </button>
    </section>
  );
};

/**
 * `Outcome` is left out before the first answer and during each spin, so no choice can be made on
 * an activity about to be replaced. The spin button gives up its primary style once there is a
 * selection, leaving the emphasis to accepting it. Its handler calls `turn()` through an arrow
 * function, as passing `turn` directly would hand it the click event as a truthy `passes`.
 */
export function RouletteView(props: RouletteViewProps) {
  const { roulette } = props;
  const { angle, isSpinning, spin, includesInbox, isDayOnly, keep, turn } = roulette;
  const again = spin ? 'Volver a girar ruleta' : 'Girar ruleta ahora';
  return (
    <div class="grid grid-cols-1 items-start gap-6 lg:grid-cols-2">
      <section class="flex flex-col gap-4">
        <div class="flex flex-col gap-4 sm:flex-row sm:items-center">
          <Wheel angle={angle} isSpinning={isSpinning} />
          <div>
            <h3 class="text-lg">Rompe la indecisión en un giro</h3>
            <p class="text-sm text-ink-2">
              Cuando no quieras pensar por dónde empezar, gira la ruleta: saldrá una actividad pendiente al azar y tú
              decides con total libertad si la haces ahora o la dejas pasar.
            </p>
          </div>
        </div>
        <label class="flex min-h-11 items-center gap-3">
          <input
            type="checkbox"
            class="tesmor-check"
            checked={includesInbox}
            onChange={({ currentTarget }) => keep({ includesInbox: currentTarget.checked })}
          />
          Incluir Buzón Nube
        </label>
        <label class="flex min-h-11 items-center gap-3">
          <input
            type="checkbox"
            class="tesmor-check"
            checked={isDayOnly}
            onChange={({ currentTarget }) => keep({ isDayOnly: currentTarget.checked })}
          />
          Solo agenda de hoy
        </label>
        <button
          type="button"
          class={`tesmor-btn is-big ${spin?.seleccion ? '' : 'is-primary'}`}
          disabled={isSpinning}
          onClick={() => turn()}
        >
          <Icon name="casino" />
          {isSpinning ? 'Girando ruleta de actividades...' : again}
        </button>
      </section>
      {spin && !isSpinning && <Outcome {...props} roulette={{ ...roulette, spin }} />}
    </div>
  );
}
