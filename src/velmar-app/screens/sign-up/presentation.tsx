import type { Icono } from '../../../estilos/iconos';
import { Icon } from '../comun/icon';

const FEATURES: [Icono, title: string, text: string][] = [
  [
    'calendar_month',
    'Tareas fijas y flex',
    'Combina horarios fijos con misiones flexibles que puedes realizar cuando mejor te sientas.',
  ],
  ['target', 'Coach de Metas IA', 'Estructura tus objetivos clave y descubre qué tanto abona cada tarea a tu futuro.'],
  [
    'timer',
    'Reloj sin límites',
    'Tiempo estimado inteligente y descanso sugerido. Al sonar la alarma, tú decides si sigues fluyendo o terminas.',
  ],
];

/** Says what Velmar is. It is short, as it stands before the form on a phone. */
export const Headline = () => (
  <div class="space-y-4 bg-deep p-6 text-on-deep lg:p-10 lg:pb-0 narrow:p-4">
    <p class="text-sm font-semibold">Tesmor · Arquitectura de Vida, Metas y Tiempo</p>
    <p class="text-3xl font-bold text-balance narrow:text-lg">
      La plataforma que no te impone qué hacer, sino que te invita a <span class="text-brand">jugar con tu tiempo</span>
      .
    </p>
  </div>
);

export const Features = () => (
  <div class="space-y-6 bg-deep p-6 text-on-deep lg:p-10">
    <p>
      El reloj rígido cuenta minutos; el momento oportuno los aprovecha. Organiza tus compromisos fijos, fluye con tus
      tareas flexibles y alinea cada bloque con tus metas futuras con ayuda de la IA.
    </p>
    <ul class="space-y-4 border-l border-margin pl-4">
      {FEATURES.map(([icon, title, text]) => (
        <li key={icon} class="flex gap-3 text-sm">
          <span class="text-xl text-brand">
            <Icon name={icon} />
          </span>
          <span>
            <strong class="block text-base">{title}</strong>
            {text}
          </span>
        </li>
      ))}
    </ul>
  </div>
);
