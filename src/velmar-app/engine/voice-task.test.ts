import { expect, test } from 'vitest';
import { defaultLifeProfile } from './life-profile';
import { analyzeVoiceTask } from './voice-task';

const { perfil } = defaultLifeProfile();
const analyze = (textoDictado: string) =>
  analyzeVoiceTask({ textoDictado, fechaReferencia: '2026-10-13' }, perfil).tareaSugerida;

test.each([
  ['Estudiar cálculo a las 5 de la tarde por 45 minutos', '17:00', '18:00', 45],
  ['Clase de inglés', '09:00', '10:00', 35],
  ['Ir al gimnasio una hora y media', null, null, 90],
  ['de 11 a 1', '11:00', '13:00', 120],
  ['de 10 pm a 2 am', '22:00', '02:00', 240],
  ['de 9 a 9', '09:00', '09:00', 60],
  ['de 4 a 6 de la tarde', '04:00', '18:00', 720],
  ['Preparar presentación de 9 a 11:30', '09:00', '11:30', 150],
  ['a las 12 am', '00:00', '01:00', 60],
  ['a las 12 de la noche', '12:00', '13:00', 60],
  ['a las 23:30', '23:30', '00:30', 60],
  ['ahora 5 minutos', '05:00', '06:00', 10],
  ['2 horas y 30 minutos', null, null, 30],
  ['Leer 2 horas', null, null, 120],
])('"%s" is from %s to %s and takes %s minutes', (sentence, horaInicio, horaFin, minutosEstimados) => {
  const tipoTarea = horaInicio ? 'FIJA' : 'FLEX';
  expect(analyze(sentence)).toMatchObject({ tipoTarea, horaInicio, horaFin, minutosEstimados });
});

test.each([
  ['Estudiar cálculo a las 5 de la tarde por 45 minutos', 'Estudiar cálculo', 'ESTUDIO', 'MEDIA', 'MEDIA', 9],
  ['Ir al gimnasio una hora y media', 'Ir al gimnasio hora y media', 'BIENESTAR', 'MEDIA', 'ALTA', 18],
  ['Tarea fija pasado mañana de 9 a 10 entrega de factura', 'Entrega de factura', 'TRABAJO', 'ALTA', 'ALTA', 12],
  ['Invitar a las 5 amigas', 'Invitar amigas', 'ESTUDIO', 'MEDIA', 'MEDIA', 12],
  ['mañana', 'Mañana', 'ESTUDIO', 'MEDIA', 'MEDIA', 7],
])('"%s" becomes "%s"', (sentence, titulo, categoria, prioridad, energiaRequerida, minutosDescansoSugerido) => {
  expect(analyze(sentence)).toMatchObject({
    titulo,
    categoria,
    prioridad,
    energiaRequerida,
    minutosDescansoSugerido,
    fechaProgramada: '2026-10-13',
  });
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
