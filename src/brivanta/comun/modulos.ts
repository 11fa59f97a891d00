// The course's modules, as its pages and scripts know them.
import type { Icono } from '../../estilos/iconos';

export const INICIO_DEL_CURSO = '/brivanta/index.html';
export const AULA = '/brivanta/aula.html';

export const HORAS_DEL_CURSO = 50;

export const REACTIVOS = 20;

/** The score that credits a module, in per cent and in right answers. */
export const MINIMO = 80;
export const ACIERTOS = Math.ceil((REACTIVOS * MINIMO) / 100);

/** The written part of a module, asked for before its exam can be graded. */
interface ParteA {
  /** Ids of its fields. */
  campos: string[];
  /** Said while one of them is empty. */
  falta: string;
}

export interface Modulo {
  numero: number;
  horas: number;
  titulo: string;
  icono: Icono;
  /** A sentence for somebody who chooses a module. */
  resumen: string;
  guion: string;
  /** Ids of the exam's elements. */
  examen: { contenedor: string; resultado: string; boton: string };
  parteA: ParteA;
  /** Said once the server has the credit. */
  acreditado: string[];
}

export const idsDeExamen = (numero: number): Modulo['examen'] => ({
  contenedor: `examM${numero}Container`,
  resultado: `examM${numero}ResultBox`,
  boton: `btnCalificarM${numero}`,
});

export const MODULOS: readonly Modulo[] = [
  {
    numero: 1,
    horas: 8,
    titulo: 'El abandono escolar y sus causas',
    icono: 'account_tree',
    resumen: 'Cómo se gesta el abandono, qué lo empuja desde el plantel y qué lo jala desde fuera.',
    guion: 'modulo1-escenarios',
    examen: { contenedor: 'examContainer', resultado: 'examResultBox', boton: 'btnCalificarExamen' },
    parteA: {
      campos: ['matrizPush', 'matrizPull', 'matrizAccion'],
      falta:
        'Por favor completa los 3 campos de la Parte A (Matriz de diagnóstico institucional) antes de calificar el examen.',
    },
    acreditado: [
      'Módulo 1 acreditado formalmente (8 horas acreditadas).',
      '',
      'El Módulo 2 (Sistemas de alerta temprana y semáforo ABC) ha sido desbloqueado en tu aula virtual.',
    ],
  },
  {
    numero: 2,
    horas: 12,
    titulo: 'Sistemas de alerta temprana y semáforo ABC',
    icono: 'traffic',
    resumen: 'Qué señales avisan a tiempo, cuánto pesa cada una y cómo se audita un expediente.',
    guion: 'modulo2-sandbox',
    examen: idsDeExamen(2),
    parteA: {
      campos: ['auditCaso1', 'auditCaso2', 'auditJustificacion', 'auditProtocolo'],
      falta:
        'Por favor completa todos los campos de la Parte A (Reporte técnico de auditoría institucional) antes de calificar el examen.',
    },
    acreditado: [
      'Módulo 2 acreditado formalmente (12 horas acreditadas).',
      '',
      'Has alcanzado 20 de 50 horas certificadas (40% de avance).',
      'La insignia «Auditor de alerta temprana» ha sido desbloqueada en tu aula virtual.',
    ],
  },
  {
    numero: 3,
    horas: 10,
    titulo: 'Pirámide MTSS y triaje socioeducativo',
    icono: 'stairs',
    resumen: 'Tres niveles de apoyo, y cómo decidir cuál necesita cada estudiante.',
    guion: 'modulo3-mtss',
    examen: idsDeExamen(3),
    parteA: {
      campos: ['fichaMTSS_N1', 'fichaMTSS_N2', 'fichaMTSS_N3'],
      falta:
        'Por favor completa todos los campos de la Parte A (Ficha de diseño de intervención MTSS) antes de enviar tu evaluación de acreditación.',
    },
    acreditado: [
      'Módulo 3 acreditado formalmente (10 horas acreditadas).',
      '',
      'Has acumulado 30 de 50 horas certificadas (60% de avance).',
      'El Módulo 4 (Comunicación y diálogo restaurativo con IA) ha sido desbloqueado en tu aula virtual.',
    ],
  },
  {
    numero: 4,
    horas: 10,
    titulo: 'Comunicación y diálogo restaurativo con IA',
    icono: 'forum',
    resumen: 'Conversaciones difíciles con familias, estudiantes y colegas, sin castigar ni encubrir.',
    guion: 'modulo4-roleplay',
    examen: idsDeExamen(4),
    parteA: {
      campos: ['minutaAlumno', 'minutaFamilia', 'minutaEscuela'],
      falta:
        'Por favor completa todos los campos de la Parte A (Minuta de acuerdo restaurativo) antes de enviar tu evaluación de acreditación.',
    },
    acreditado: [
      'Módulo 4 acreditado formalmente (10 horas acreditadas).',
      '',
      'Has acumulado 40 de 50 horas certificadas (80% de avance).',
      'Has desbloqueado la insignia digital: «Mediador restaurativo con IA».',
      'El Módulo 5 (Proyecto de aplicación y certificación final) ha sido desbloqueado en tu aula virtual.',
    ],
  },
  {
    numero: 5,
    horas: 10,
    titulo: 'Plan maestro de permanencia y certificación final',
    icono: 'history_edu',
    resumen: 'Lo aprendido, vuelto un plan para tu plantel, y el certificado de 50 horas.',
    guion: 'modulo5-proyecto',
    examen: idsDeExamen(5),
    parteA: {
      campos: ['chkGobernanza', 'chkTelemetria', 'chkRestaurativo'],
      falta:
        'Debes aceptar las 3 declaraciones de aplicabilidad institucional en la Parte A antes de calificar tu evaluación final.',
    },
    acreditado: [
      'Certificación oficial completada (50 horas curriculares).',
      '',
      'Has acreditado satisfactoriamente los 5 módulos del programa «Brivanta».',
      'Has desbloqueado la insignia digital: «Gestor de permanencia escolar».',
      'Tu certificado digital oficial ha quedado vinculado a tu cuenta TESMOR.',
    ],
  },
];

export const moduloNumero = (numero: number): Modulo => {
  const modulo = MODULOS[numero - 1];
  if (!modulo) throw new Error(`The course has no module ${numero}`);
  return modulo;
};

/** Says what failing a module means for the rest of the course: its exam is taken once. */
export const siSeReprueba = (numero: number): string =>
  numero < MODULOS.length ? 'los módulos siguientes se quedan bloqueados' : 'el curso se queda sin certificado';

export const paginaDeModulo = (numero: number): string => `/brivanta/modulo${numero}.html`;
