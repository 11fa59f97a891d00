// What students are charged.
import { pedir } from '../../../../runtime/peticiones/pedir';
import { numero, type Registro, texto, unoDe } from '../../../../runtime/registro';

const leerBalance = (datos: Registro) => ({
  ciclo: texto(datos, 'Nombre_Ciclo') || 'Ciclo activo',
  esperado: numero(datos, 'Total_Esperado'),
  recaudado: numero(datos, 'Total_Recaudado'),
  pendiente: numero(datos, 'Total_Pendiente'),
  alumnos: numero(datos, 'Alumnos_Con_Cargos'),
  cargos: numero(datos, 'Total_Cargos'),
  pagados: numero(datos, 'Cargos_Pagados'),
  parciales: numero(datos, 'Cargos_Parciales'),
  pendientes: numero(datos, 'Cargos_Pendientes'),
  /** In per cent. */
  avance: numero(datos, 'Porcentaje_Recaudacion'),
});

export type Balance = ReturnType<typeof leerBalance>;

/** What this cycle should bring in, and has. Nothing where nobody has been charged. */
export const pedirBalanceDelCiclo = () =>
  pedir('/api/dashboard/resumen-financiero', {
    leer: ({ data }) => (data ? unoDe(data, leerBalance) : undefined),
  });
