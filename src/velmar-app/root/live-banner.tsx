import { Icon } from '../screens/comun/icon';
import type { LiveTimerSnapshot } from './contract';

interface LiveBannerProps {
  timer: LiveTimerSnapshot;
  onShowClock(): void;
}

/** Shows a running clock above other views; in one line on a phone, as what the person came for stands below. */
export const LiveBanner = ({ timer, onShowClock }: LiveBannerProps) => (
  <section class="tesmor-notice narrow:py-1 narrow:pr-1" aria-label="Reloj en vivo">
    <Icon name="timer" />
    <strong class="num text-lg">{timer.textoReloj}</strong>
    <div class="grow">
      <span class="font-semibold">{timer.etiquetaTarea}</span>{' '}
      {timer.autoActivadaFija && (
        <span class="tesmor-badge is-info narrow:sr-only">Auto-activada en 2do plano (Fija)</span>
      )}
      {timer.activo && (
        <p class="narrow:hidden">El contador sigue corriendo sin interrupción mientras visitas otras secciones.</p>
      )}
    </div>
    <button type="button" class="tesmor-btn narrow:px-3" onClick={onShowClock}>
      <span class="narrow:sr-only">Ir al reloj en vivo</span>
      <Icon name="chevron_right" />
    </button>
  </section>
);
