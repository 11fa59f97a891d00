import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, listaDe, numero, type Registro, registroDe, texto, unoDe } from '../../../runtime/registro';

/** Reads one insight. They come as a list, or each under its own name. */
function leerHallazgo(insights: unknown, lugar: number, nombre: string): string {
  return esLista(insights) ? texto(registroDe(insights[lugar]), 'descripcion') : texto(registroDe(insights), nombre);
}

/** Reads the first of the two recommendations that says what to do. */
function leerRecomendacion({ recomendacionDirectiva, recomendacionPrioritaria }: Registro) {
  const recomendacion = [recomendacionDirectiva, recomendacionPrioritaria]
    .map(registroDe)
    .find((una) => texto(una, 'accion'));
  return recomendacion && { accion: texto(recomendacion, 'accion'), impacto: texto(recomendacion, 'impacto') };
}

const leerDiagnostico = (datos: Registro) => {
  const salud = registroDe(datos.saludInstitucional);
  const [asistencia = '', riesgo = '', operativo = ''] = ['asistencia', 'riesgo', 'operativo'].map((nombre, lugar) =>
    leerHallazgo(datos.insights, lugar, nombre),
  );
  const [deSalud, ejecutivo] = [texto(salud, 'resumen'), texto(datos, 'resumenEjecutivo')];
  return {
    /** Of 100; missing where nobody has worked it out. */
    score: numero(salud, 'score') ?? numero(datos, 'scoreSaludInstitucional'),
    resumen: ejecutivo || deSalud || asistencia,
    asistencia: asistencia || deSalud || ejecutivo,
    riesgo,
    operativo,
    recomendacion: leerRecomendacion(datos),
    anomalias: listaDe(datos.anomalias, (una) => ({
      grupo: texto(una, 'grupo') || 'Plantel',
      descripcion: texto(una, 'descripcion'),
      sugerencia: texto(una, 'sugerencia') || 'Supervisar bitácora',
    })),
    /** Number of students at critical risk, where that was looked at. */
    alertas: esLista(datos.alertasCriticas) ? datos.alertasCriticas.length : undefined,
  };
};

export type Diagnostico = ReturnType<typeof leerDiagnostico>;

export const escribirSalud = ({ score }: Diagnostico): string => `${score ?? '--'}/100`;

/** Asks what the server's AI makes of the school's day. With `denuevo` it starts from the figures of this moment. */
export const pedirDiagnostico = (denuevo = false) =>
  pedir('/api/dashboard/ai-diagnostico', {
    filtros: { refresh: denuevo ? 'true' : undefined },
    plazo: denuevo ? 180_000 : 60_000,
    leer: ({ data }) => unoDe(data, leerDiagnostico),
    siSeNiega: 'No se pudo obtener el diagnóstico.',
  });
