// Surrounds every screen with the menu, the greeting, and on a phone the bar at the bottom.
import { type ComponentChildren, Fragment } from 'preact';
import { useState } from 'preact/hooks';
import type { Icono } from '../../estilos/iconos';
import { BalanceSemaphore } from '../screens/balance/balance';
import { Icon } from '../screens/comun/icon';
import { IconButton } from '../screens/comun/icon-button';
import { useFrames } from '../screens/comun/use-frames';
import { SyncStatusPill } from '../screens/sync/sync-pill';
import type { Root } from './contract';
import { Drawer } from './drawer';
import { useShortcuts } from './shortcuts';
import { type MenuProps, Sidebar } from './sidebar';
import { entryOf, menuViews } from './views';

const FOLDED_KEY = 'tesmor_velmar_sidebar_collapsed';

function useFoldedMenu(): [isFolded: boolean, toggle: () => void] {
  const [isFolded, setFolded] = useState(() => {
    try {
      return localStorage.getItem(FOLDED_KEY) === '1';
    } catch {
      return false;
    }
  });
  const toggle = () => {
    setFolded(!isFolded);
    try {
      localStorage.setItem(FOLDED_KEY, isFolded ? '0' : '1');
    } catch {
      // the menu unfolds again with the next page
    }
  };
  return [isFolded, toggle];
}

/** Totals in the header; none while the month isn't here. */
const Figures = ({ dashboard, monthFailure }: Root) =>
  dashboard && !monthFailure ? (
    <p class="tesmor-badge num hidden 2xl:flex">
      {dashboard.kpis.completadasTotal} logradas <span class="tesmor-dot" /> {dashboard.kpis.minutosEnfoqueTotal} min
      enfocados
    </p>
  ) : null;

const Header = ({ root, onMenu }: { root: Root; onMenu(): void }) => (
  <header
    id="velmar-header"
    class="flex flex-wrap items-center gap-x-4 gap-y-2 narrow:gap-x-2 narrow:pr-[var(--corner-w)]"
  >
    <IconButton icon="menu" label="Abrir menú lateral" class="-ml-3 hidden narrow:inline-flex" onClick={onMenu} />
    <div class="min-w-0 flex-[1_1_18rem] narrow:min-w-fit narrow:flex-1">
      <p class="text-lg font-bold">Hola, {root.user.nombre.trim().split(/\s+/)[0]}</p>
      <p class="text-sm text-ink-2 narrow:hidden">
        Agenda inteligente, ruta de emprendimiento y empresa, y sesiones de enfoque activo.
      </p>
    </div>
    <Figures {...root} />
    <BalanceSemaphore root={root} />
    <button
      type="button"
      class="tesmor-btn px-3 narrow:hidden"
      title="Gira la ruleta aleatoria de actividades (Alt + R)"
      onClick={() => root.openMood('RULETA')}
    >
      <Icon name="casino" />
      <span class="sr-only 2xl:not-sr-only">Ruleta aleatoria</span>
    </button>
    <button
      type="button"
      class="tesmor-btn px-3 narrow:hidden"
      title="Sugerir por ánimo 24/7"
      onClick={() => root.openMood('ANIMO')}
    >
      <Icon name="mood" />
      <span class="sr-only 2xl:not-sr-only">Sugerir por ánimo 24/7</span>
    </button>
    <SyncStatusPill />
  </header>
);

interface TabProps {
  icon: Icono;
  label: string | undefined;
  isCurrent?: boolean;
  onClick(): void;
}

const Tab = ({ icon, label, isCurrent, onClick }: TabProps) => (
  <button
    type="button"
    class="flex min-h-[var(--tabbar-h)] min-w-0 flex-auto flex-col items-center justify-center gap-1 text-[11px] font-semibold text-ink-2 aria-[current]:text-[var(--portal)]"
    aria-current={isCurrent ? 'page' : undefined}
    onClick={onClick}
  >
    <span class="text-xl leading-none">
      <Icon name={icon} />
    </span>
    <span class="num">{label}</span>
  </button>
);

const BottomBar = ({ vista, liveTimer, onShow, onMood }: MenuProps & { onMood(): void }) => (
  <nav
    class="fixed inset-x-0 bottom-0 z-30 hidden border-t border-line bg-surface pb-[env(safe-area-inset-bottom)] narrow:flex"
    aria-label="Secciones"
  >
    {menuViews
      .filter(({ tab }) => tab)
      .map((view) => (
        <Fragment key={view.vista}>
          <Tab
            icon={view.icon}
            label={view.vista === 'reloj' && liveTimer?.activo ? liveTimer.textoReloj : view.tab}
            isCurrent={entryOf(vista) === view.vista}
            onClick={() => onShow(view.vista)}
          />
          {view.vista === 'buzon' && <Tab icon="mood" label="Ánimo" onClick={onMood} />}
        </Fragment>
      ))}
  </nav>
);

interface FrameProps extends Pick<MenuProps, 'liveTimer'> {
  root: Root;
  vista: string;
  onToggleMood(): void;
  onSignOut(): Promise<void>;
  children: ComponentChildren;
}

export function Frame({ root, liveTimer, vista, onToggleMood, onSignOut, children }: FrameProps) {
  const areMenusDue = useFrames(1) > 0;
  const [isFolded, toggleSidebar] = useFoldedMenu();
  const [isDrawerOpen, setDrawerOpen] = useState(false);
  useShortcuts({
    showView: root.showView,
    toggleSidebar,
    toggleMood: onToggleMood,
    openRoulette: () => root.openMood('RULETA'),
  });
  const menu: MenuProps = {
    vista,
    inboxCount: root.dashboard?.kpis.buzonActivos ?? 0,
    liveTimer,
    onShow: root.showView,
    onSignOut,
  };
  return (
    <>
      {areMenusDue && <Sidebar {...menu} user={root.user} isFolded={isFolded} onToggle={toggleSidebar} />}
      <main
        class={`ml-[var(--menu-w)] space-y-4 p-[var(--gutter)] pb-[calc(var(--foot-h)+8px)] narrow:space-y-3 narrow:pt-2 narrow:[--menu-w:0px] ${isFolded ? '[--menu-w:var(--rail-w)]' : '[--menu-w:var(--sidebar-w)]'}`}
      >
        <Header root={root} onMenu={() => setDrawerOpen(true)} />
        {children}
      </main>
      {areMenusDue && <BottomBar {...menu} onMood={() => root.openMood('ANIMO')} />}
      {isDrawerOpen && <Drawer {...menu} onClose={() => setDrawerOpen(false)} />}
    </>
  );
}
