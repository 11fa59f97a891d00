import { afterEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { leerPeriodo } from '../../comun/datos/calificaciones/clases';
import { eleccion } from './eleccion';
import { buscarAnterior } from './periodo-anterior';

const periodo = (Id_Periodo: number, Fecha_Inicio: string, Estado: string) =>
  leerPeriodo({ Id_Periodo, Id_Ciclo: 'C1', Nombre: `Parcial ${Id_Periodo}`, Fecha_Inicio, Estado });

afterEach(() => void vi.useRealTimers());

test.each([
  [
    'the next morning',
    '2026-11-23',
    '2',
    'EN_CAPTURA',
    [8, null],
    { quedaAlgo: true, faltan: 1, acabaDeTerminar: true },
  ],
  [
    'three weeks later, when new grades are meant',
    '2026-12-14',
    '2',
    'EN_CAPTURA',
    [8, null],
    { quedaAlgo: true, acabaDeTerminar: false },
  ],
  ['once all are graded, and may be corrected', '2026-11-23', '2', 'EN_CAPTURA', [8, 9], { quedaAlgo: false }],
  ['three weeks after all are graded', '2026-12-14', '2', 'EN_CAPTURA', [8, 9], undefined],
  ['once it is closed', '2026-11-23', '2', 'CERRADO', [8, null], { quedaAlgo: false, cerrado: true }],
  [
    'once it is closed and nobody is graded',
    '2026-11-25',
    '2',
    'CERRADO',
    [null, null],
    { quedaAlgo: true, cerrado: true },
  ],
  [
    'on its last days, where it is closed already and the next one switched on',
    '2026-11-20',
    '2',
    'CERRADO',
    [null, null],
    { quedaAlgo: true, cerrado: true },
  ],
  ['three weeks after it was closed', '2026-12-14', '2', 'CERRADO', [null, null], undefined],
  ['of a closed one that had no students', '2026-11-25', '2', 'CERRADO', [], undefined],
  ['by who has chosen a later one', '2026-11-23', '3', 'EN_CAPTURA', [8, null], undefined],
])('how a class stands in the former period is told %s', async (_, dia, idPeriodo, estado, notas, esperado) => {
  vi.useFakeTimers({ now: new Date(`${dia}T08:00:00`), toFake: ['Date'] });
  abrirPagina('https://tesmor.example/profesor/captura-calificaciones.html');
  eleccion.catalogos.periodos = [
    periodo(1, '2026-08-24', estado),
    periodo(2, '2026-11-23', 'ACTIVO'),
    periodo(3, '2027-03-01', 'PLANIFICADO'),
  ];
  const data = notas.map((Calificacion_Final, lugar) => ({ Id_Alumnado: lugar + 1, Calificacion_Final }));
  vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
  const hallado = await buscarAnterior({ idPeriodo, idMateria: 'MAT', idGrado: '3', idGrupo: 'A' });
  if (esperado) expect(hallado).toMatchObject({ id: '1', ...esperado });
  else expect(hallado).toBeUndefined();
});
