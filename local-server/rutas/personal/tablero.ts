import type { Area } from '../../area';
import { datos, exito } from '../../respuestas';
import { guardarTablero, sugerirTablero, type Tablero, tableroDe } from '../../tienda/tableros';
import { MES, vistaAlumnosEnRiesgo, vistaEstadisticas } from '../../vistas/personal/tablero';
import { exigir, leerAlumnos } from '../leer';

const PERIODOS = [7, 15, 30];

/** The staff home: everybody's own board, and what its attendance cards show. */
export const tablero: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/dashboard/preferences', 'personal', ({ quien }) => datos(tableroDe(tienda, quien.persona)));
  ruta('PUT', '/api/dashboard/preferences', 'personal', ({ quien, cuerpo }) => {
    exigir(Array.isArray(cuerpo.activeWidgets), 'El tablero no tiene una lista de tarjetas.');
    guardarTablero(tienda, quien.persona, cuerpo as unknown as Tablero);
    return exito();
  });

  ruta('GET', '/api/dashboard/ai-role-recommendation', 'personal', ({ quien }) =>
    datos(sugerirTablero(quien.persona.Id_ROL)),
  );

  // All the cards wait for these figures: whoever has a board may read them.
  ruta('GET', '/api/dashboard/stats', 'personal', () => {
    const delMes = leerAlumnos(tienda, {}, tienda.reloj.ultimosDias(MES));
    return datos(vistaEstadisticas(tienda, leerAlumnos(tienda), delMes));
  });

  ruta(
    'GET',
    '/api/dashboard/alumnos-riesgo',
    ['personal:dash_alumnos_riesgo', 'personal:dash_resoluciones'],
    ({ consulta }) => {
      const dias = Number(consulta.dias ?? 30);
      exigir(PERIODOS.includes(dias), 'El periodo debe ser de 7, 15 o 30 días.');
      return datos(vistaAlumnosEnRiesgo(tienda, leerAlumnos(tienda), dias));
    },
  );
};
