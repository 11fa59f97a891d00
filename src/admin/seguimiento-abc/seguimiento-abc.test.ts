// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { leerIntervencion } from '../comun/datos/intervenciones';
import { leerPerfil, leerTablero } from '../comun/datos/riesgo';
import { resumirConducta } from './alumnos-riesgo/lista';
import { leerNivel, NIVELES, nivelDelScore } from './comun/niveles';
import { leerFormularioDeAjustes } from './motor/ajustes';
import { alertasDe } from './perfil-alumno/alertas';
import { FACTORES } from './perfil-alumno/factores';
import { pantalla } from './tablero/marcado';

test.each([
  [0.7, 'CRITICO'],
  [0.5, 'ALTO'],
  [0.3, 'MEDIO'],
  [0.15, 'BAJO'],
  [0.1499, 'SIN_RIESGO'],
] as const)('a score of %d stands for %s', (score, nivel) => {
  expect(nivelDelScore(score)).toBe(NIVELES[nivel]);
});

test('a level is known in any case; a missing one is no risk, an unknown one shows its code', () => {
  expect(['critico', '', 'Extremo'].map((nivel) => leerNivel(nivel).nombre)).toEqual([
    'Crítico',
    'Sin Riesgo',
    'EXTREMO',
  ]);
});

test('the school has no figures before they were read', () => {
  document.body.innerHTML = pantalla.markup;
  const cifras = [...document.querySelectorAll('.tesmor-figures')].map(({ textContent }) => textContent);
  expect(cifras).toHaveLength(3);
  expect(cifras.join()).not.toMatch(/\d/);
});

test.each([
  [{}, ['(0 faltas, 0 retardos)', '0 mat.', '$0.00', '0 incidencias bitácora, 0 obs. de clase']],
  [
    {
      Pct_Asistencia_Plantel: 92.55,
      Faltas_Plantel: 3,
      Retardos_Plantel: 2,
      Materias_Reprobadas: 0,
      Monto_Deuda: 0,
      Total_Incidencias: 2,
    },
    ['92.6% (3 faltas, 2 retardos)', '0 reprobadas', '$0', '2 incidencias bitácora, 0 obs. de clase'],
  ],
])('what stands behind the factors of %j', (crudo, dichos) => {
  const detalles = FACTORES.map(({ detalle }) => detalle(leerPerfil(crudo)));
  expect(detalles.filter((_, lugar) => [0, 3, 4, 5].includes(lugar))).toEqual(dichos);
});

test('who is being looked after does not lack attention', () => {
  const titulos = (crudo: object) =>
    alertasDe(leerPerfil({ Requiere_Intervencion: 1, ...crudo })).map((una) => una.titulo);
  expect(titulos({ Alerta_Deuda: true })).toEqual(['Deuda Financiera', 'Sin Intervención']);
  expect(titulos({ Tiene_Intervencion_Activa: 1 })).toEqual([]);
});

test('whoever has talked to a student who asked for help reads how his request is answered', () => {
  const perfil = leerPerfil({ Requiere_Intervencion: 1 });
  const detalles = (...estados: string[]) => {
    const intervenciones = estados.map((Estado) => leerIntervencion({ Estado }));
    return alertasDe(perfil).map(({ detalle }) => detalle(perfil, intervenciones));
  };
  expect(detalles('RESUELTA')).toEqual(['Requiere atención inmediata']);
  expect(detalles('ABIERTA', 'ABIERTA')).toEqual([expect.stringContaining('con "+ Seguimiento"')]);
});

test.each([
  [{ Incidencias_Conducta: 0, Total_Incidencias: 4 }, '0 inc. / 0 obs.'],
  [{ Total_Incidencias: 4, Monto_Deuda: 1500 }, '4 inc.'],
  [{ Monto_Deuda: 1500 }, '$1,500'],
  [{}, '0 inc.'],
])('behaviour in a list: %j', (crudo, dicho) => {
  const { criticos } = leerTablero({ kpis: {}, topCriticos: [crudo] });
  expect(criticos.map(resumirConducta)).toEqual([dicho]);
});

test('thresholds are saved whole, and the usual one where there is none', () => {
  const ajustes = { diasAnalisis: '12.7', faltasConsecUmbral: '', montoDeudaUmbral: '2500.50', diasAusenteUmbral: '0' };
  expect(leerFormularioDeAjustes(ajustes)).toMatchObject({
    diasAnalisis: 12,
    faltasConsecUmbral: 3,
    montoDeudaUmbral: 2500.5,
    diasAusenteUmbral: 5,
  });
});
