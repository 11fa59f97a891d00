// Texts about an exam's only attempt. Modules 1 and 2 have their own.
import { html, type TemplateResult } from 'lit-html';
import { CORREO_DE_SOPORTE } from '../../../runtime/ajustes';
import { ACIERTOS, MINIMO, REACTIVOS } from '../modulos';
import type { OpcionesDeExamen } from './examen';

interface TextosDeExamen {
  yaUsado: (fecha: string, score: number) => string[];
  faltanRespuestas: string;
  /** Lines above the question whether to send the answers. */
  condiciones: string[];
  aprobado: string;
  reprobado: (folio: string) => string | TemplateResult;
}

const UN_SOLO_INTENTO = '• Cuentas con 1 solo intento oficial.';

const condicionesPropias = (horas: number) => [
  UN_SOLO_INTENTO,
  '• Tus respuestas no podrán modificarse una vez enviadas.',
  `• Se requiere un mínimo del ${MINIMO}% (${ACIERTOS} de ${REACTIVOS} aciertos) para acreditar las ${horas} horas.`,
];

const MINIMO_PROPIO = `Se requiere un mínimo de ${MINIMO}% (${ACIERTOS} aciertos de ${REACTIVOS}) para acreditar`;

const FALTAN_RESPUESTAS = 'Por favor responde todas las preguntas del examen antes de enviar tu evaluación.';

const PROPIOS: Record<number, TextosDeExamen> = {
  1: {
    yaUsado: (fecha, score) => [
      `Tu intento oficial ya fue consumido el ${fecha} con un puntaje de ${score.toFixed(0)}%.`,
      'Por normativa de acreditación, solo se permite un intento oficial por participante.',
    ],
    faltanRespuestas: FALTAN_RESPUESTAS,
    condiciones: ['Estás a punto de enviar tu examen final del Módulo 1:', ...condicionesPropias(8)],
    aprobado:
      'Has demostrado dominio riguroso sobre la fenomenología del abandono, la ventana crítica de los 60 días y factores push/pull. Guardando tus 8 horas acreditadas en tu cuenta TESMOR...',
    reprobado: () =>
      `${MINIMO_PROPIO} las 8 horas oficiales. Por normativa de certificación institucional, tu único intento ha quedado registrado. Revisa las justificaciones de cada reactivo resaltadas arriba.`,
  },
  2: {
    yaUsado: (fecha, score) => [
      `Tu intento oficial para el Módulo 2 ya fue consumido el ${fecha} con un puntaje de ${score.toFixed(0)}%.`,
      'Por normativa de certificación TESMOR, solo se permite un intento oficial por participante.',
    ],
    faltanRespuestas: FALTAN_RESPUESTAS,
    condiciones: ['Estás a punto de enviar tu examen final de auditoría del Módulo 2:', ...condicionesPropias(12)],
    aprobado:
      'Has demostrado dominio técnico sobre el Modelo ABC, telemetría de doble capa y auditoría de expedientes en riesgo. Guardando tus 12 horas acreditadas en tu cuenta TESMOR...',
    reprobado: () =>
      `${MINIMO_PROPIO} las 12 horas oficiales del Módulo 2. Por normativa institucional, tu único intento ha quedado registrado. Revisa las justificaciones de cada reactivo en pantalla.`,
  },
};

const textosGenerales = (horas: number, minimo: number): TextosDeExamen => ({
  yaUsado: (fecha, score) => [
    `Ya has consumido tu único intento oficial para este módulo el ${fecha}.`,
    `Tu calificación registrada fue de ${score}%.`,
  ],
  faltanRespuestas: 'Por favor responde todas las preguntas del examen antes de enviar tu evaluación oficial.',
  condiciones: [
    'Estás a punto de enviar tu evaluación final de acreditación:',
    UN_SOLO_INTENTO,
    '• Tus respuestas quedarán bloqueadas de forma inmutable.',
    `• Se requiere un mínimo de ${minimo}% para acreditar las ${horas} horas.`,
  ],
  aprobado: `Has alcanzado el estándar de certificación institucional. Guardando tu acreditación de ${horas} horas en tu cuenta TESMOR...`,
  reprobado: (folio) =>
    html`Se requiere un mínimo de ${minimo}% para acreditar las ${horas} horas. Tu intento oficial único ha quedado registrado con folio <code>${folio}</code>. Revisa las justificaciones técnicas en cada reactivo.`,
});

/** Says whom to ask once the only attempt has failed. */
export const A_QUIEN_PREGUNTAR = html`Para saber qué puedes hacer, escribe con tu folio a <a class="underline" href="mailto:${CORREO_DE_SOPORTE}">${CORREO_DE_SOPORTE}</a>.`;

export const textosDe = ({ moduloId, horasModulo, minimoAprobatorio, propio }: OpcionesDeExamen): TextosDeExamen =>
  (propio && PROPIOS[moduloId]) || textosGenerales(horasModulo, minimoAprobatorio);
