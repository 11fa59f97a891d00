// Texts that the copilot writes for teachers to use elsewhere.
import { formatearFecha } from '../../../../src/runtime/formato/fecha';
import type { vistaExpediente } from '../../../vistas/profesor/expediente';

interface Citatorio {
  hoy: string;
  docente: string;
  /** Where it is missing, the names are left to fill in. */
  expediente?: ReturnType<typeof vistaExpediente>;
}

export function citatorio({ hoy, docente, expediente }: Citatorio): string {
  const { Nombre_Completo = '[nombre del alumno]', Grupo = '[grupo]', Tutor_Nombre } = expediente?.ficha_general ?? {};
  const faltas = expediente?.asistencia_sep.Faltas_Injustificadas ?? '[número]';
  return [
    '**CITATORIO**',
    formatearFecha(hoy),
    `Estimado(a) ${Tutor_Nombre || '[nombre del tutor]'}:`,
    `Le pido presentarse en el plantel el día [fecha] a las [hora] para hablar de la asistencia de **${Nombre_Completo}**, del grupo ${Grupo || '[grupo]'}, que acumula **${faltas === 1 ? '1 falta injustificada' : `${faltas} faltas injustificadas`}** en mis clases.`,
    'Su apoyo es importante para acordar a tiempo cómo recuperar lo perdido. Si no puede asistir, le agradeceré responder este mensaje para buscar otra fecha.',
    `Atentamente,\n\n${docente}`,
  ].join('\n\n');
}

const CRITERIOS = [
  ['Contenido', 'Completo, correcto y con fuentes', 'Correcto, con algún hueco', 'Incompleto o con errores'],
  ['Organización', 'Las ideas siguen un orden claro', 'El orden se pierde a ratos', 'Sin orden reconocible'],
  ['Presentación', 'Clara, limpia y sin faltas', 'Clara, con pocas faltas', 'Difícil de seguir'],
  ['Trabajo en equipo', 'Todos participan por igual', 'Participa la mayoría', 'Trabaja una sola persona'],
  ['Entrega', 'En la fecha acordada', 'Un día después', 'Más de un día después'],
];

export const rubrica = (producto: string): string =>
  [
    `**Rúbrica para evaluar: ${producto}**\n`,
    ...[
      ['**Criterio**', '**Excelente (2)**', '**Suficiente (1)**', '**Por mejorar (0)**'],
      ['---', '---', '---', '---'],
      ...CRITERIOS,
    ].map((celdas) => `| ${celdas.join(' | ')} |`),
    '\nSuma los puntos de los cinco criterios: el total es la calificación, de 0 a 10.',
  ].join('\n');
