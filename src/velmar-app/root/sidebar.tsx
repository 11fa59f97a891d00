import { useState } from 'preact/hooks';
import { DOMINIO } from '../../runtime/ajustes';
import { inicialesDe, pluralizar } from '../../runtime/formato/texto';
import { rolGuardado } from '../../runtime/peticiones/credencial';
import { INICIOS } from '../../shell/inicio-del-portal';
import type { UserProfile } from '../engine/planning-records';
import { Icon } from '../screens/comun/icon';
import { Logo } from '../screens/comun/logo';
import { whilePressed } from '../screens/comun/pressed';
import type { LiveTimerSnapshot } from './contract';
import { entryOf, menuViews, type View } from './views';

export interface MenuProps {
  vista: string;
  /** Open thoughts. */
  inboxCount: number;
  liveTimer: LiveTimerSnapshot | null;
  onShow(vista: string): void;
  onSignOut(): Promise<void>;
}

/** Gives the address of the person's school portal; on a host of its own the app knows neither school nor role. */
const portalHome = () =>
  location.hostname.startsWith('velmar.')
    ? `https://portal.${DOMINIO}/alumnos/dashboard.html`
    : INICIOS[rolGuardado() ?? 'alumno'];

/** Gives an entry's news: open thoughts, or the time of a running clock. */
function newsOf({ vista }: View, { inboxCount, liveTimer }: MenuProps): string {
  if (vista === 'buzon' && inboxCount) return String(inboxCount);
  return vista === 'reloj' && liveTimer?.activo ? liveTimer.textoReloj : '';
}

function hintOf(view: View, { inboxCount, liveTimer }: MenuProps): string {
  if (view.vista === 'buzon' && inboxCount) return `Buzón Nube (${pluralizar(inboxCount, 'abierto', 'abiertos')})`;
  if (view.vista === 'reloj' && liveTimer?.activo) return `Reloj en vivo (${liveTimer.textoReloj})`;
  return `${view.hint ?? view.label}${view.digit ? ` (Alt+${view.digit})` : ''}`;
}

const titleOf = ({ digit, title }: View) => (digit ? `Atajo rápido: Alt + ${digit}` : title);

const ENTRY =
  'flex min-h-[var(--tap)] w-full items-center gap-3 rounded-control px-3 text-start text-sm font-semibold hover:bg-sunken aria-[current]:bg-action-soft aria-[current]:text-action-ink';

export const PortalLink = () => (
  <a href={portalHome()} class={ENTRY}>
    <Icon name="school" />
    Ir al portal escolar Tesmor
  </a>
);

interface EntriesProps extends MenuProps {
  label: string;
  isFolded?: boolean;
}

export const Entries = ({ label, isFolded, ...menu }: EntriesProps) => (
  <ul aria-label={label} class="flex-1 space-y-0.5 overflow-y-auto overscroll-contain px-3">
    {menuViews.map((view) => {
      const news = newsOf(view, menu);
      return (
        <li key={view.vista}>
          <button
            type="button"
            class={`${ENTRY} ${isFolded ? 'justify-center' : ''}`}
            aria-current={entryOf(menu.vista) === view.vista ? 'page' : undefined}
            aria-label={isFolded ? hintOf(view, menu) : undefined}
            title={isFolded ? undefined : titleOf(view)}
            data-hint={hintOf(view, menu)}
            onClick={() => menu.onShow(view.vista)}
          >
            <Icon name={view.icon} />
            {!isFolded && <span class="min-w-0 flex-1">{view.label}</span>}
            {news ? (
              <span class="tesmor-badge is-info num">{news}</span>
            ) : (
              !isFolded &&
              view.digit && <kbd class="hidden font-sans text-xs font-normal text-ink-2 xl:block">Alt+{view.digit}</kbd>
            )}
          </button>
        </li>
      );
    })}
  </ul>
);

/** Shows the person's initials in a ring of the colour that they have chosen: letters on it might not stand out. */
const Avatar = ({ nombre, avatarColor }: UserProfile) => (
  <span
    class="grid size-10 flex-none place-items-center rounded-full border-4 bg-surface text-sm font-bold"
    style={{ borderColor: avatarColor || 'var(--color-brand)' }}
    aria-hidden="true"
  >
    {inicialesDe(nombre, 'V')}
  </span>
);

interface FloatingHint {
  texto: string;
  top: number;
  left: number;
}

/** Shows what a folded menu's icons mean, beside them. */
function useFloatingHint(isFolded: boolean) {
  const [hint, setHint] = useState<FloatingHint | null>(null);
  const show = ({ target }: Event) => {
    const element = isFolded && target instanceof Element ? target.closest<HTMLElement>('[data-hint]') : null;
    if (!element) return setHint(null);
    const { top, right, height } = element.getBoundingClientRect();
    setHint({ texto: element.dataset.hint ?? '', top: Math.round(top + height / 2), left: Math.round(right + 12) });
  };
  const hide = () => setHint(null);
  return { hint: isFolded ? hint : null, show, hide };
}

interface SidebarProps extends MenuProps {
  user: UserProfile;
  isFolded: boolean;
  onToggle(): void;
}

export function Sidebar({ user, isFolded, onToggle, ...menu }: SidebarProps) {
  const { hint, show, hide } = useFloatingHint(isFolded);
  return (
    <aside
      class={`fixed inset-y-0 left-0 z-30 flex flex-col gap-3 border-r border-line bg-surface pb-3 narrow:hidden ${isFolded ? 'w-[var(--rail-w)]' : 'w-[var(--sidebar-w)]'}`}
      onPointerOver={show}
      onPointerLeave={hide}
      onFocusCapture={show}
      onBlurCapture={hide}
      onScrollCapture={hide}
    >
      <div class={`flex items-center pt-3 ${isFolded ? 'flex-col gap-2' : 'justify-between pr-3 pl-5'}`}>
        <Logo isSmall={isFolded} />
        <button
          type="button"
          class="tesmor-btn is-quiet is-icon"
          aria-label={isFolded ? 'Expandir barra lateral' : 'Contraer barra lateral'}
          title={isFolded ? 'Expandir menú lateral (Ctrl + B / Alt + B)' : 'Contraer menú lateral (Ctrl + B / Alt + B)'}
          onClick={onToggle}
        >
          <Icon name={isFolded ? 'chevron_right' : 'chevron_left'} />
        </button>
      </div>
      <div
        class={`flex items-center gap-3 px-4 ${isFolded ? 'justify-center' : ''}`}
        data-hint={`${user.nombre} · ${user.ocupacion}`}
      >
        <Avatar {...user} />
        {!isFolded && (
          <div class="min-w-0 text-sm">
            <strong class="block">{user.nombre}</strong>
            <span class="text-ink-2">
              {user.ocupacion} • {user.edad} años
            </span>
          </div>
        )}
      </div>
      <nav class="flex min-h-0 flex-1 flex-col">
        <Entries label="Navegación principal Velmar" isFolded={isFolded} {...menu} />
      </nav>
      <div class="space-y-0.5 px-3">
        {!isFolded && <PortalLink />}
        <button
          type="button"
          class={`${ENTRY} ${isFolded ? 'justify-center' : ''}`}
          aria-label={isFolded ? 'Cerrar sesión' : undefined}
          data-hint="Cerrar sesión"
          onClick={whilePressed(menu.onSignOut)}
        >
          <Icon name="logout" />
          {!isFolded && 'Cerrar sesión'}
        </button>
      </div>
      {hint && (
        <span
          class="pointer-events-none fixed z-40 -translate-y-1/2 rounded-tag bg-deep px-3 py-2 text-sm whitespace-nowrap text-on-deep"
          style={{ top: `${hint.top}px`, left: `${hint.left}px` }}
          aria-hidden="true"
        >
          {hint.texto}
        </span>
      )}
    </aside>
  );
}
