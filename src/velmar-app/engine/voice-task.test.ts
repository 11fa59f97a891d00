import { expect, test } from 'vitest';
import { defaultLifeProfile } from './life-profile';
import { analyzeVoiceTask } from './voice-task';

const { perfil } = defaultLifeProfile();
const now = new Date('2026-10-13T10:20:00');
const analyze = (textoDictado: string) =>
  analyzeVoiceTask({ textoDictado, fechaReferencia: '2026-10-16' }, perfil, now).tareaSugerida;

test.each([
  ['Estudiar cálculo a las 5 de la tarde por 45 minutos', '17:00', '17:45', 45],
  ['Preparar presentación de 9 a 11:30', '09:00', '11:30', 150],
  ['Turno de 8 de la noche a 10 de la mañana', '20:00', '10:00', 720],
  ['Clase de inglés', '09:00', '10:00', 35],
  ['Ir al gimnasio una hora y media', null, null, 90],
  ['Ir al gimnasio 1.5 horas', null, null, 90],
  ['Ahora 5 minutos', null, null, 10],
])('"%s" is from %s to %s and takes %s minutes', (sentence, horaInicio, horaFin, minutosEstimados) => {
  const tipoTarea = horaInicio ? 'FIJA' : 'FLEX';
  expect(analyze(sentence)).toMatchObject({ tipoTarea, horaInicio, horaFin, minutosEstimados });
});

test.each([
  ['Estudiar cálculo a las 5 de la tarde por 45 minutos', 'Estudiar cálculo', 'ESTUDIO', 'MEDIA', 'MEDIA', 9],
  ['Ir al gimnasio una hora y media', 'Ir al gimnasio', 'BIENESTAR', 'MEDIA', 'ALTA', 18],
  ['Hacer la tarea de historia una hora y media', 'Hacer la tarea de historia', 'ESTUDIO', 'MEDIA', 'MEDIA', 18],
  ['Estudiar para física 2 horas y media', 'Estudiar para física', 'ESTUDIO', 'MEDIA', 'MEDIA', 30],
  ['Leer a Rulfo 2 horas', 'Leer a rulfo', 'ESTUDIO', 'MEDIA', 'MEDIA', 24],
  ['Tarea fija pasado mañana de 9 a 10 entrega de factura', 'Entrega de factura', 'TRABAJO', 'ALTA', 'ALTA', 12],
  ['Comprar pan mañana a las 10', 'Comprar pan', 'ESTUDIO', 'MEDIA', 'MEDIA', 12],
  ['mañana', 'Mañana', 'ESTUDIO', 'MEDIA', 'MEDIA', 7],
])('"%s" becomes "%s"', (sentence, titulo, categoria, prioridad, energiaRequerida, minutosDescansoSugerido) => {
  expect(analyze(sentence)).toMatchObject({
    titulo,
    categoria,
    prioridad,
    energiaRequerida,
    minutosDescansoSugerido,
  });
});

test.each([
  ['Comprar pan', '2026-10-16'],
  ['Comprar pan mañana', '2026-10-14'],
])('"%s" is planned for %s where the agenda shows the 16th', (sentence, fechaProgramada) => {
  expect(analyze(sentence)).toMatchObject({ fechaProgramada });
});

test('it tells what was said and what was assumed', () => {
  const { deteccion, explicacionIA } = analyzeVoiceTask({ textoDictado: 'Reunión mañana' }, perfil);
  expect(deteccion).toMatchObject({
    mencionaTipoExplicito: 'FIJA',
    fechaDetectadaEnAudio: true,
    rangoHoraDetectadoEnAudio: false,
    requiereConfirmacionHorario: true,
  });
  expect(explicacionIA).toBe('Misión clasificada como FIJA (78% alineada a tus metas).');
});
