import type { ComponentChild } from 'preact';
import type { Icono } from '../../estilos/iconos';
import { AgendaScreen } from '../screens/agenda/agenda';
import type { Root } from './contract';
import { late } from './late-screen';

export interface View {
  /** The view's name in the address. */
  vista: string;
  label: string;
  icon: Icono;
  /** Its name in the phone's bar at the bottom; views without one aren't there. */
  tab?: string;
  /** The digit that opens it together with Alt. */
  digit?: string;
  /** A folded menu's text for it, where that is more than the label. */
  hint?: string;
  /** An open menu's text under the pointer, where that isn't the digit. */
  title?: string;
  /** The view to whose entry it belongs, for one that has none in the menu. */
  within?: string;
  screen(root: Root): ComponentChild;
}

/** All views, in the order of the menu. Whatever leads to a view follows this table. */
export const VIEWS: readonly View[] = [
  {
    vista: 'calendario',
    label: 'Calendario y agenda',
    icon: 'calendar_month',
    tab: 'Agenda',
    digit: '1',
    screen: (root) => (
      <AgendaScreen
        fechaSeleccionada={root.selectedDate}
        mesActual={root.visibleMonth}
        tareasMes={root.monthTasks}
        cargando={root.monthLoading}
        motivoSinTareas={root.monthFailure}
        onSelectFecha={root.selectDate}
        onCambiarMes={root.showMonth}
        onCrearTarea={root.createTask}
        onActualizarTarea={root.updateTask}
        onToggleCompletada={root.toggleTask}
        onEliminarTarea={root.deleteTask}
        onIniciarRelojTarea={root.startTaskInTimer}
        onAbrirRuleta={() => root.openMood('RULETA')}
        onAbrirRecomendadorAnimo={() => root.openMood('ANIMO')}
      />
    ),
  },
  {
    vista: 'proyectos',
    label: 'Emprendimiento y empresa',
    icon: 'domain',
    tab: 'Proyectos',
    digit: '2',
    screen: late(async () => (await import('../screens/projects/projects')).ProjectsScreen),
  },
  {
    vista: 'buzon',
    label: 'Buzón Nube (Desahogo)',
    icon: 'inbox',
    tab: 'Buzón',
    digit: '3',
    hint: 'Buzón Nube',
    screen: late(async () => (await import('../screens/inbox/inbox')).InboxScreen),
  },
  {
    vista: 'reloj',
    label: 'Reloj y Pomodoro',
    icon: 'timer',
    tab: 'Reloj',
    digit: '4',
    screen: () => null, // the studio is there in every view, so that its clocks go on
  },
  {
    vista: 'bitacora',
    label: 'Bitácora y avances',
    icon: 'monitoring',
    tab: 'Bitácora',
    digit: '5',
    screen: late(async () => (await import('../screens/activity-log/activity-log')).ActivityLogScreen),
  },
  {
    vista: 'metas',
    label: 'Metas y Coach IA',
    icon: 'target',
    digit: '6',
    hint: 'Metas y Coach IA · Club 5 AM',
    screen: late(async () => (await import('../screens/goals/goals')).GoalsScreen),
  },
  {
    vista: 'quellin',
    label: 'Quellin Autónomo',
    icon: 'psychology',
    hint: 'Quellin Autónomo · ReAct + Voz (Alt+Espacio)',
    title: 'Centro de Mando Quellin (Alt + Espacio)',
    screen: late(async () => (await import('../screens/command-centre/command-centre')).CommandCentreScreen),
  },
  {
    vista: 'metodologias',
    label: 'Diagramas y métodos',
    icon: 'account_tree',
    digit: '7',
    screen: late(async () => (await import('../screens/methods/methods')).MethodsScreen),
  },
  {
    vista: 'perfil',
    label: 'Mi perfil personal',
    icon: 'person',
    tab: 'Perfil',
    screen: late(async () => (await import('../screens/profile/profile-tab')).ProfileTab),
  },
  {
    vista: 'privacidad',
    label: 'Privacidad y términos',
    icon: 'shield',
    within: 'perfil',
    screen: late(async () => (await import('../screens/legal/legal-view')).LegalView),
  },
];

export const FIRST_VIEW = (VIEWS[0] as View).vista;

export const findView = (vista: string) => VIEWS.find((view) => view.vista === vista);

export const menuViews = VIEWS.filter(({ within }) => !within);

/** Gives the menu's entry that is marked while a view is shown. */
export const entryOf = (vista: string) => findView(vista)?.within ?? vista;
