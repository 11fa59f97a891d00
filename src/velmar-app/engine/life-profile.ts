// Describes what a person says of their days, and what they want to achieve.
import type { TaskCategory } from './planning-records';

interface StructuredGoal {
  id: string;
  horizonte: 'CORTO_PLAZO' | 'MEDIANO_PLAZO';
  titulo: string;
  categoria: TaskCategory;
  indicadorExito: string;
}

export type PillarKey = 'MENTALIDAD' | 'CORAZON' | 'SALUD' | 'ALMA';

/** A goal as the person words it: in one line, and in its five parts. */
export interface SmartGoalTexts {
  tituloSmart: string;
  especifico: string;
  medible: string;
  alcanzable: string;
  relevante: string;
  tiempoLimite: string;
}

export interface SmartCheck {
  criteriosCumplidos: Record<'especifico' | 'medible' | 'alcanzable' | 'relevante' | 'tiempoLimite', boolean>;
  /** 0 to 100 */
  puntajeSmart: number;
  esCompletoSmart: boolean;
}

export interface PillarGoal extends SmartGoalTexts, SmartCheck {
  clave: PillarKey;
  nombre: string;
  imperioInterior: string;
  categoriaVelmar: TaskCategory;
  bloque202020: string;
  descripcion: string;
  invitacionSmart: string;
  ejemploSmart: SmartGoalTexts;
  activo: boolean;
}

export interface SmartPillarSummary {
  pilaresConfigurados: number;
  pilaresCompletosSmart: number;
  totalPilares: number;
  puntajePromedioSmart: number;
}

/** Fields are missing that somebody hasn't told yet, or that haven't reached this device. */
export interface LifeProfile {
  idPerfilVida?: number;
  idUsuario: number;
  estiloVidaResumen?: string;
  trabaja?: boolean;
  estudia?: boolean;
  haceEjercicio?: boolean;
  horarioPicoEnergia?: 'MANANA' | 'TARDE' | 'NOCHE';
  horasDisponiblesDia?: number;
  habitosActuales?: string;
  principalObstaculo?: string;
  /** Goals for the next four weeks. */
  objetivosCortoPlazo?: string;
  /** Goals for three to six months. */
  objetivosMedianoPlazo?: string;
  /** Goals for a year or more. */
  objetivosLargoPlazo?: string;
  /** Tasks are linked to the first one. */
  metasEstructuradas?: StructuredGoal[];
  guiaIAPersonalizada?: string;
  completadoOnboardingIA?: boolean;
  fechaActualizacion?: string;
  /** Pillars of which something has been saved. */
  pilares5am?: PillarGoal[] | null;
  resumenSmart5AM?: SmartPillarSummary;
}

export interface CoachChatMessage {
  idMensaje: number;
  idUsuario: number;
  rol: 'USER' | 'ASSISTANT';
  mensaje: string;
  metadatos?: {
    etapa: string;
    preguntasSugeridas?: string[];
    etiquetasDetectadas?: string[];
    rutinaGenerada?: { totalCreadas: number; fecha: string } | null;
  };
  fechaCreacion: string;
}

export interface LifeProfileBundle {
  perfil: LifeProfile;
  /** Oldest first. */
  mensajesChat: CoachChatMessage[];
  guiaEstructuraMetas: string;
}

const goalStructureGuide =
  'Ordena tus metas en tres horizontes. Corto plazo, los próximos 30 días: hábitos y entregas inmediatas. Mediano plazo, de 3 a 6 meses: proyectos o hitos que puedas medir. Largo plazo, un año o más: tu visión profesional y personal. Cada misión FIJA protege un bloque que no se negocia, y cada misión FLEX te deja avanzar según tu energía.';

const welcome =
  'Hola, soy tu arquitecto de estilo de vida y metas de Velmar. Cuéntame: ¿trabajas, estudias o haces ejercicio? ¿Y qué quieres lograr a corto, mediano y largo plazo? Aunque no tengas conexión, guardo tus metas en este dispositivo y evalúo con ellas cada tarea que crees.';

/** Gives the profile that holds until the person tells something. */
export function defaultLifeProfile(idUsuario = 1): LifeProfileBundle {
  const now = new Date().toISOString();
  return {
    perfil: {
      idPerfilVida: 1,
      idUsuario,
      estiloVidaResumen: 'Equilibrio entre actividades fijas y progreso flexible diario.',
      trabaja: true,
      estudia: true,
      haceEjercicio: true,
      horarioPicoEnergia: 'MANANA',
      horasDisponiblesDia: 4,
      habitosActuales: 'Organización por bloques de enfoque Flowtime',
      principalObstaculo: 'Distracciones y sobrecarga de pendientes',
      objetivosCortoPlazo: 'Completar mis tareas clave de la semana con constancia',
      objetivosMedianoPlazo: 'Consolidar mis proyectos académicos y profesionales del trimestre',
      objetivosLargoPlazo: 'Lograr crecimiento profesional, bienestar físico y dominio de mi tiempo',
      metasEstructuradas: [
        {
          id: 'meta-1',
          horizonte: 'CORTO_PLAZO',
          titulo: 'Cumplir bloques de enfoque diarios sin fricción',
          categoria: 'ESTUDIO',
          indicadorExito: 'Completar al menos 2 sesiones Flowtime al día',
        },
        {
          id: 'meta-2',
          horizonte: 'MEDIANO_PLAZO',
          titulo: 'Avanzar proyectos prioritarios y bienestar físico',
          categoria: 'TRABAJO',
          indicadorExito: 'Entregas a tiempo y 3 sesiones de ejercicio por semana',
        },
      ],
      guiaIAPersonalizada: goalStructureGuide,
      completadoOnboardingIA: true,
      fechaActualizacion: now,
    },
    mensajesChat: [
      {
        idMensaje: 1,
        idUsuario,
        rol: 'ASSISTANT',
        mensaje: welcome,
        metadatos: {
          etapa: 'BIENVENIDA',
          preguntasSugeridas: [
            'Trabajo y estudio, quiero organizar mis mañanas y hacer ejercicio',
            'Ayúdame a estructurar mis metas de corto y mediano plazo',
            'Genera una rutina equilibrada para mi día',
          ],
        },
        fechaCreacion: now,
      },
    ],
    guiaEstructuraMetas: goalStructureGuide,
  };
}
