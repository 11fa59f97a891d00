// The vocational survey: what the school asks, and where a student's answers point.
import { pedir } from '../../../runtime/peticiones/pedir';
import { idDe, listaDe, numero, type Registro, registroDe, siNo, texto, tieneFilas } from '../../../runtime/registro';

const RAIZ = '/api/alumno/encuesta';

const leerPregunta = (crudo: Registro) => ({
  id: idDe(crudo.id),
  /** `LIKERT`, `SELECCION`, `OPCION_MULTIPLE`, `TEXTO_LIBRE`, or one that this version doesn't know yet. */
  tipo: texto(crudo, 'tipo'),
  texto: texto(crudo, 'texto'),
  opciones: Array.isArray(crudo.opciones) ? crudo.opciones.map(String) : [],
});

export type Pregunta = ReturnType<typeof leerPregunta>;

const leerSeccion = (crudo: Registro) => ({
  id: idDe(crudo.id),
  titulo: texto(crudo, 'titulo'),
  descripcion: texto(crudo, 'descripcion'),
  /** `#` and six hexadecimal digits; empty where the server names no such colour. */
  color: texto(crudo, 'color').match(/^#[\da-f]{6}$/i)?.[0] ?? '',
  preguntas: listaDe(crudo.preguntas, leerPregunta),
});

export type Seccion = ReturnType<typeof leerSeccion>;

const NO_CARGO = 'Error al cargar la encuesta. Intenta recargar la página.';

export const pedirSecciones = (): Promise<Seccion[]> =>
  pedir(`${RAIZ}/secciones`, {
    leer({ secciones }) {
      if (!tieneFilas(secciones)) throw new Error(NO_CARGO);
      return listaDe(secciones, leerSeccion);
    },
    siSeNiega: NO_CARGO,
    siNadieContesta: NO_CARGO,
  });

export interface Respuesta {
  seccion: string;
  preguntaId: string;
  tipo: string;
  respuestaNumero?: number;
  respuestaOpcion?: string;
  respuestaTexto?: string;
}

/** Sends the student's answers, which replace all former ones. */
export const enviarRespuestas = (respuestas: Respuesta[]) =>
  pedir(`${RAIZ}/respuestas`, {
    cuerpo: { respuestas },
    siSeNiega: 'Error al enviar la encuesta.',
    siNadieContesta: 'Error de conexión. Intenta nuevamente.',
  });

function leerPerfil({ perfilVocacional, secciones }: Registro) {
  const perfil = registroDe(perfilVocacional);
  return {
    /** Empty where the answers point to none. */
    areaPrincipal: texto(perfil, 'areaPrincipal'),
    /** On a scale of 5, in the server's order. */
    areas: listaDe(perfil.scores, (crudo) => ({ area: texto(crudo, 'area'), score: numero(crudo, 'score') ?? 0 })),
    /** Mean of each section's scale answers, on a scale of 5. */
    secciones: listaDe(Object.values(registroDe(secciones)), (crudo) => ({
      titulo: texto(crudo, 'titulo'),
      promedio: numero(crudo, 'promedioLikert') ?? 0,
    })).filter(({ promedio }) => promedio > 0),
  };
}

export type PerfilVocacional = ReturnType<typeof leerPerfil>;

/** Asks where the student's interests point. Gives nothing while the survey is unanswered. */
export const pedirPerfilVocacional = (): Promise<PerfilVocacional | undefined> =>
  pedir(`${RAIZ}/resultados`, {
    leer: (respuesta) => (siNo(respuesta, 'completada') ? leerPerfil(respuesta) : undefined),
  });
