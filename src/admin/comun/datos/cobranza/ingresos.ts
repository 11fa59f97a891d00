// What comes in, and from what.
import { pedir } from '../../../../runtime/peticiones/pedir';
import {
  cantidad,
  cantidadSabida,
  listaDe,
  type Registro,
  registroDe,
  texto,
  unoDe,
} from '../../../../runtime/registro';

const leerEstadisticas = (crudo: Registro) => ({
  recaudado: cantidadSabida(crudo, 'TotalRecaudadoMes', 'TotalRecaudado'),
  vencido: cantidadSabida(crudo, 'TotalAdeudosVencidos', 'AdeudosVencidos'),
  alumnosConAdeudo: cantidadSabida(crudo, 'AlumnosConAdeudo', 'TotalAlumnosConAdeudo'),
  /** In per cent. */
  indice: cantidadSabida(crudo, 'IndiceCobranza', 'PorcentajeCobranza'),
});

const leerTotal = (crudo: Registro) => cantidad(crudo, 'Total', 'Monto', 'total');

const leerCobranza = (datos: Registro) => ({
  estadisticas: datos.estadisticas ? leerEstadisticas(registroDe(datos.estadisticas)) : undefined,
  dias: listaDe(datos.ingresosUltimos7Dias, (dia) => ({
    nombre: texto(dia, 'Dia') || texto(dia, 'Fecha', 'fecha').slice(5, 10) || '—',
    fecha: texto(dia, 'Fecha', 'fecha'),
    total: leerTotal(dia),
  })),
  /** The best first. */
  conceptos: listaDe(datos.topConceptosMes, (concepto) => ({
    nombre: texto(concepto, 'Concepto', 'Nombre_Concepto', 'Nombre', 'nombre') || 'Sin nombre',
    total: leerTotal(concepto),
  })),
});

export type Cobranza = ReturnType<typeof leerCobranza>;

/** How this month's income goes. */
export const pedirCobranza = () => pedir('/api/cobranza/dashboard', { leer: ({ data }) => unoDe(data, leerCobranza) });
