import type { Datos } from '../../../runtime/formulario/campos';
import type { Ajustes } from '../../comun/datos/motor-de-riesgo';

const PESOS = ['pesoAsisPlantel', 'pesoAsisClases', 'pesoCal', 'pesoMatRep', 'pesoDeuda', 'pesoInc'] as const;

const pesosDe = (datos: Datos) =>
  Object.fromEntries(PESOS.map((peso) => [peso, Number(datos[peso]) || 0])) as Record<(typeof PESOS)[number], number>;

export const sumarPesos = (datos: Datos): number =>
  Object.values(pesosDe(datos)).reduce((suma, peso) => suma + peso, 0);

const entero = (escrito: string | undefined) => Math.trunc(Number(escrito));

/** Reads the form. In place of a missing threshold, or of 0, it gives the usual one. */
export const leerFormularioDeAjustes = (datos: Datos): Ajustes => ({
  ...pesosDe(datos),
  diasAnalisis: entero(datos.diasAnalisis) || 30,
  faltasConsecUmbral: entero(datos.faltasConsecUmbral) || 3,
  montoDeudaUmbral: Number(datos.montoDeudaUmbral) || 5000,
  diasAusenteUmbral: entero(datos.diasAusenteUmbral) || 5,
});
