import { expect, test } from 'vitest';
import { leerPerfil, leerTablero } from './riesgo';

const cifras = (kpis: object) => leerTablero({ kpis }).cifras;

test.each([
  ['a zero counts, whatever the other name says', { N_Riesgo_Alto: 0, Riesgo_Alto: 5 }, { niveles: { ALTO: 0 } }],
  ['the other name is read', { Riesgo_Alto: 5, Con_Indice: 7 }, { niveles: { ALTO: 5 }, conIndice: 7 }],
  ['a share is worked out', { Total_Activos: 200, Riesgo_Alto: 15, Riesgo_Critico: 5 }, { enRiesgo: 10 }],
  ['nobody has no share', { Total_Activos: 0 }, { enRiesgo: undefined }],
  ['never fewer than none is urgent', { Requieren_Intervencion: 4, Con_Intervencion_Activa: 6 }, { urgentes: 0 }],
  [
    'what is left out is unknown',
    { Riesgo_Critico: 2 },
    { activos: undefined, urgentes: undefined, altosYCriticos: 2, alertas: { academica: undefined } },
  ],
])("the school's figures: %s", (_, kpis, leidas) => {
  expect(cifras(kpis)).toMatchObject(leidas);
});

test('a group without its total or share has those of its levels', () => {
  const { grupos } = leerTablero({
    kpis: {},
    metricasPorGrupo: [{ Sin_Riesgo: 3, Riesgo_Critico: 1, Total_Alumnos_Grupo: 0 }, {}],
  });
  expect(grupos.map(({ total, enRiesgo }) => [total, enRiesgo])).toEqual([
    [4, 25],
    [0, 0],
  ]);
});

test('alerts: lists take the one that is not zero, the school’s page the first', () => {
  const alumno = { Id_Alumnado: 1, Total_Alertas_Activas: 0, Alertas_Activas: 3 };
  expect(leerTablero({ kpis: {}, topCriticos: [alumno] }).criticos).toMatchObject([{ alertas: 0 }]);
  expect(leerPerfil(alumno)).toMatchObject({ alertas: 3 });
});

test('behaviour has a score on its card and another one on the radar', () => {
  const { factores } = leerPerfil({ Score_Pilar_C: 0.4, Score_Incidencias: 0.9 });
  expect(factores).toMatchObject({ conducta: 0.4, incidencias: 0.9 });
});
