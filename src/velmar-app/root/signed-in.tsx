import type { UserProfile } from '../data/planning-records';
import { KeepDrafts } from '../screens/comun/drafts';
import { SyncNotices } from '../screens/sync/sync-notices';
import { useView } from './address';
import type { Root } from './contract';
import { useDay } from './day';
import { Frame } from './frame';
import { LiveBanner } from './live-banner';
import { useMessage } from './messages';
import { useTaskOperations } from './task-operations';
import { useTimer } from './timer-handoff';
import { findView } from './views';

interface SignedInProps {
  user: UserProfile;
  onUser(user: UserProfile): void;
  onSignIn(): void;
  onSignOut(): void;
  onSessionEnded(): void;
}

/** All of one person's app. */
export function SignedIn({ user, onUser, onSignIn, onSignOut, onSessionEnded }: SignedInProps) {
  const [vista, showView] = useView();
  const day = useDay();
  const { timer, liveTimer, startTaskInTimer, startTaskById, changeActiveTask } = useTimer(day, showView);
  const { tell, message } = useMessage();
  const tasks = useTaskOperations({ ...day, tell, changeActiveTask });
  const root: Root = {
    ...day,
    ...tasks,
    user,
    setUser: onUser,
    endSession: onSessionEnded,
    showView,
    timer,
    liveTimer,
    startTaskInTimer,
    startTaskById,
    tell,
  };
  const isTimerNews = vista !== 'reloj' && liveTimer && (liveTimer.activo || liveTimer.segundosMostrar > 0);
  return (
    <Frame root={root} vista={vista} onSignOut={onSignOut}>
      <SyncNotices onSignIn={onSignIn} onDismissed={day.refreshRootData} />
      {isTimerNews && <LiveBanner timer={liveTimer} onShowClock={() => showView('reloj')} />}
      <KeepDrafts>{findView(vista)?.screen(root)}</KeepDrafts>
      {message}
    </Frame>
  );
}
