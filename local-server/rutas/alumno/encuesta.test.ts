import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

const RAIZ = '/api/alumno/encuesta';

test("a student's marks decide where the survey points, and the last sending counts", async () => {
  const servidor = await abrirPrueba();
  const { pedir } = servidor.como('alumno.encuesta', 'alumno');
  const enviar = (notas: Record<string, number>) =>
    pedir('POST', `${RAIZ}/respuestas`, {
      respuestas: Object.entries(notas).map(([preguntaId, respuestaNumero]) => ({ preguntaId, respuestaNumero })),
    });
  expect(await pedir('GET', `${RAIZ}/resultados`)).toMatchObject({ success: true, completada: false });

  await enviar({ 1: 5, 2: 5, 3: 5 });
  await enviar({ 1: 2, 5: 3, 2: 4 });
  expect(await enviar({ 1: 6 })).toMatchObject({ estado: 400 });
  expect(await enviar({ 99: 1 })).toMatchObject({ estado: 400 });
  expect(await pedir('GET', `${RAIZ}/resultados`)).toMatchObject({
    completada: true,
    perfilVocacional: {
      areaPrincipal: 'Salud y cuidado',
      scores: [
        { area: 'Salud y cuidado', score: 4 },
        { area: 'Ciencia y tecnología', score: 2.5 },
      ],
    },
    secciones: { intereses: { titulo: 'Lo que te gusta', promedioLikert: 3 }, habilidades: { promedioLikert: 3 } },
  });
  expect(await pedir('GET', '/api/user')).toMatchObject({ user: { encuestaCompletada: true } });
});
