import { Icon } from '../screens/comun/icon';
import type { LiveTimerSnapshot } from './contract';

interface LiveBannerProps {
  timer: LiveTimerSnapshot;
  onShowClock(): void;
}

export const LiveBanner = ({ timer, onShowClock }: LiveBannerProps) => (
  <section class="tesmor-notice flex-wrap" aria-label="Reloj en vivo">
    <Icon name="timer" />
    <strong class="num text-lg">{timer.textoReloj}</strong>
    <div class="grow">
      <span class="font-semibold">{timer.etiquetaTarea}</span>{' '}
      {timer.autoActivadaFija && <span class="tesmor-badge is-info">Auto-activada en 2do plano (Fija)</span>}
      <p class="narrow:hidden">El contador sigue corriendo sin interrupción mientras visitas otras secciones.</p>
    </div>
    <button type="button" class="tesmor-btn" onClick={onShowClock}>
      Ir al reloj en vivo
    </button>
  </section>
);
