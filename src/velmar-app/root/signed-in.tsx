import { useEffect, useLayoutEffect, useMemo, useRef } from 'preact/hooks';
import { trasLaPantalla } from '../../runtime/inicio/documento';
import { obtenerPerfilVida } from '../data/api/goals';
import { listarBuzon } from '../data/api/inbox';
import { listarProyectosEmpresa } from '../data/api/projects';
import type { UserProfile } from '../engine/planning-records';
import { AssistantHud } from '../screens/assistant/hud';
import { KeepDrafts } from '../screens/comun/drafts';
import { useFrames } from '../screens/comun/use-frames';
import { RemindersCenter } from '../screens/reminders/reminders-center';
import { SyncNotices } from '../screens/sync/sync-notices';
import { TimerStudio } from '../screens/timer/studio';
import { useView } from './address';
import { useAutoStart } from './auto-start';
import type { Root } from './contract';
import { useDay } from './day';
import { Frame } from './frame';
import { lateDialog } from './late-screen';
import { LiveBanner } from './live-banner';
import { useMessage } from './messages';
import { useQuestion } from './question';
import { useTaskOperations } from './task-operations';
import { isInUse, useTimer } from './timer-handoff';
import { findView } from './views';

interface SignedInProps {
  user: UserProfile;
  onUser(user: UserProfile): void;
  onSignIn(): void;
  onSignOut(): Promise<void>;
  onSessionEnded(): void;
}

/**
 * A memo: gives the same object until a field changes. A running clock draws the app each second, but not its screens.
 */
function useSame<Value extends object>(value: Value): Value {
  const held = useRef(value);
  const fields = Object.keys(value) as (keyof Value)[];
  if (fields.some((name) => held.current[name] !== value[name])) held.current = value;
  return held.current;
}

const MoodDialog = lateDialog('Sintonía Velmar', async () => (await import('../screens/mood/mood-dialog')).MoodDialog);

/** Lists that are prefetched, so that they are here without a network too. The open view fetches its own. */
const ALSO_OFFLINE = { buzon: listarBuzon, proyectos: listarProyectosEmpresa, metas: obtenerPerfilVida };

/** The whole app of one person. */
export function SignedIn({ user, onUser, onSignIn, onSignOut, onSessionEnded }: SignedInProps) {
  const { vista, showView, mood, showMood } = useView();
  const day = useDay();
  const { tell, attempt, message } = useMessage(onSignIn);
  const { question, askPerson } = useQuestion();
  const { timer, liveTimer, handOff, starts, changeActiveTask, studio, studioNumber } = useTimer(day, {
    showView,
    tell,
    askPerson,
  });
  const autoStart = useAutoStart({ ...day, liveTimer, handOff });
  const tasks = useTaskOperations({ ...day, attempt, changeActiveTask });
  /** Counts frames: the view comes first, then what surrounds it. */
  const frame = useFrames(day.isRead ? 3 : 0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: once
  useEffect(() => {
    if (!day.isRead) return;
    void trasLaPantalla().then(() => {
      for (const [view, load] of Object.entries(ALSO_OFFLINE)) if (view !== vista) load().catch(() => undefined);
    });
  }, [day.isRead]);
  const root = useSame<Root>({
    ...day,
    ...tasks,
    user,
    setUser: onUser,
    endSession: onSessionEnded,
    showView,
    openMood: showMood,
    timer,
    ...starts,
    tell,
    attempt,
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another view begins at its top, however far this one was read
  useLayoutEffect(() => scrollTo(0, 0), [vista]);
  const screen = useMemo(() => day.isRead && findView(vista)?.screen(root), [day.isRead, vista, root]);
  return (
    <Frame
      root={root}
      liveTimer={liveTimer}
      vista={vista}
      onToggleMood={() => showMood(mood ? null : 'ANIMO')}
      onSignOut={onSignOut}
    >
      <SyncNotices onSignIn={onSignIn} onDismissed={day.refreshRootData} />
      {vista !== 'reloj' && isInUse(liveTimer) && (
        <LiveBanner timer={liveTimer} onShowClock={() => showView('reloj')} />
      )}
      {autoStart.notice}
      {frame > 0 && <RemindersCenter root={root} onAutoActivarTareasFijas={autoStart.startFixedTasks} />}
      {(frame > 1 || vista === 'reloj') && <TimerStudio key={studioNumber} visible={vista === 'reloj'} {...studio} />}
      <KeepDrafts idUsuario={user.idUsuario}>
        {screen}
        {mood && <MoodDialog key={mood} root={root} initialMode={mood} onClose={() => showMood(null)} />}
      </KeepDrafts>
      {frame > 2 && <AssistantHud root={root} />}
      {question}
      {message}
    </Frame>
  );
}
