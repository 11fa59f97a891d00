import { readBalance } from '../../../src/velmar-app/engine/balance';
import { todayIsoDate } from '../../../src/velmar-app/engine/clock';
import { dashboardOf } from '../../../src/velmar-app/engine/dashboard';
import type { LifeProfileBundle } from '../../../src/velmar-app/engine/life-profile';
import type {
  CachedReminders,
  Dashboard,
  FocusSessionRecord,
  InboxItem,
  MoodEntry,
  TaskRecord,
  TermsAcceptance,
  UserProfile,
} from '../../../src/velmar-app/engine/planning-records';
import type { StoredProject } from '../../../src/velmar-app/engine/projects';
import type { TaskSurroundings } from '../../../src/velmar-app/engine/tasks';
import type { Asistente } from './quellin';

/** Everything that the companion app knows of somebody. */
export interface Persona {
  perfil: UserProfile;
  /** The password as `acceso/contrasenas` keeps it; null means the one that all demo accounts share. */
  contrasena: string | null;
  tareas: TaskRecord[];
  /** The newest come first, here and below. */
  sesiones: FocusSessionRecord[];
  aceptaciones: TermsAcceptance[];
  buzon: InboxItem[];
  animos: MoodEntry[];
  proyectos: StoredProject[];
  recordatorios: CachedReminders | null;
  asistente: Asistente;
  /** The linked calendar. */
  calendario: { conectado: true; googleEmail: string; ultimaSincronizacion: string | null } | null;
  /** Devices, under the address at which their browsers take pushes. */
  dispositivos: Map<string, string>;
  vida: LifeProfileBundle;
}

/** Gives the goals and projects that a person's tasks are measured against. */
export const entornoDe = ({ vida, proyectos }: Persona): TaskSurroundings => ({
  profile: vida.perfil,
  projects: proyectos,
});

export const tableroDe = ({ tareas, buzon, sesiones, animos }: Persona, ahora: Date): Dashboard => ({
  ...dashboardOf(
    { tasks: tareas, inbox: buzon, sessions: sesiones },
    { estadosAnimoRecientes: animos.slice(0, 12) },
    ahora,
  ),
  semaforoEquilibrio: readBalance({ tasks: tareas, inbox: buzon, moods: animos }, todayIsoDate(ahora)),
});

export const enLugarDe = <Uno>(lista: readonly Uno[], antes: Uno, ahora: Uno) =>
  lista.map((uno) => (uno === antes ? ahora : uno));
