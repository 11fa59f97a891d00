import type { Area } from '../../area';
import { exito } from '../../respuestas';
import {
  guardarRespuestas,
  orientacionDe,
  perfilVocacional,
  preguntasDe,
  type Respuestas,
} from '../../tienda/orientacion';
import type { Tienda } from '../../tienda/tienda';
import { exigir, idDe, textoDe } from '../leer';

function leerRespuestas(tienda: Tienda, { respuestas }: Record<string, unknown>): Respuestas {
  exigir(Array.isArray(respuestas) && respuestas.length, 'No hay respuestas por guardar.');
  return new Map(
    respuestas.map(({ preguntaId, respuestaNumero, respuestaOpcion, respuestaTexto }) => {
      const pregunta = preguntasDe(tienda).find(({ id }) => id === idDe(preguntaId));
      exigir(pregunta, 'La encuesta cambió. Vuelve a abrirla para responderla.');
      if (pregunta.tipo === 'LIKERT') {
        exigir([1, 2, 3, 4, 5].includes(respuestaNumero), 'Elige un número del 1 al 5.');
        return [pregunta.id, respuestaNumero];
      }
      const texto = textoDe(pregunta.tipo === 'TEXTO_LIBRE' ? respuestaTexto : respuestaOpcion);
      exigir(texto && texto.length <= 500, 'Cada respuesta puede tener hasta 500 letras.');
      return [pregunta.id, texto];
    }),
  );
}

/** Students say what they like, and read where that points. */
export const encuesta: Area = ({ ruta, tienda }) => {
  ruta('GET', '/api/alumno/encuesta/secciones', 'alumno', () => ({
    success: true,
    secciones: orientacionDe(tienda).secciones.map(({ preguntas, ...seccion }) => ({
      ...seccion,
      preguntas: preguntas.map(({ area: _, ...pregunta }) => pregunta),
    })),
  }));

  ruta('POST', '/api/alumno/encuesta/respuestas', 'alumno', ({ quien, cuerpo }) => {
    guardarRespuestas(tienda, quien.persona, leerRespuestas(tienda, cuerpo));
    return exito('Gracias por responder tu encuesta.');
  });

  ruta('GET', '/api/alumno/encuesta/resultados', 'alumno', ({ quien: { persona } }) => ({
    success: true,
    completada: persona.encuestaCompletada,
    ...(persona.encuestaCompletada && perfilVocacional(tienda, persona)),
  }));
};
