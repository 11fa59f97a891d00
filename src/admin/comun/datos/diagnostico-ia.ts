import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, listaDe, numero, type Registro, registroDe, texto, unoDe } from '../../../runtime/registro';

const SALUD_USUAL = 85;

/** The insights come as a list, or each under its own name. */
function leerHallazgo(insights: unknown, lugar: number, nombre: string): string {
  return esLista(insights) ? texto(registroDe(insights[lugar]), 'descripcion') : texto(registroDe(insights), nombre);
}

/** The first of the two recommendations that says what to do. */
function leerRecomendacion({ recomendacionDirectiva, recomendacionPrioritaria }: Registro) {
  const recomendacion = [recomendacionDirectiva, recomendacionPrioritaria]
    .map(registroDe)
    .find((una) => texto(una, 'accion'));
  return recomendacion && { accion: texto(recomendacion, 'accion'), impacto: texto(recomendacion, 'impacto') };
}

const leerDiagnostico = (datos: Registro) => {
  const salud = registroDe(datos.saludInstitucional);
  return {
    score: numero(salud, 'score') ?? numero(datos, 'scoreSaludInstitucional') ?? SALUD_USUAL,
    resumen:
      texto(datos, 'resumenEjecutivo') || texto(salud, 'resumen') || leerHallazgo(datos.insights, 0, 'asistencia'),
    recomendacion: leerRecomendacion(datos),
    operativo: leerHallazgo(datos.insights, 2, 'operativo'),
    anomalias: listaDe(datos.anomalias, (una) => ({
      grupo: texto(una, 'grupo') || 'Plantel',
      descripcion: texto(una, 'descripcion'),
      sugerencia: texto(una, 'sugerencia') || 'Supervisar bitácora',
    })),
  };
};

export type Diagnostico = ReturnType<typeof leerDiagnostico>;

/** What the server's AI makes of the school's day. */
export const pedirDiagnostico = () =>
  pedir('/api/dashboard/ai-diagnostico', {
    plazo: 60_000,
    leer: ({ data }) => unoDe(data, leerDiagnostico),
    siSeNiega: 'No se pudo obtener el diagnóstico.',
  });
