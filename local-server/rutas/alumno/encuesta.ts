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
import { exigir, filasDe, idDe, textoDe } from '../leer';

function leerRespuestas(tienda: Tienda, { respuestas }: Record<string, unknown>): Respuestas {
  const dadas = filasDe(respuestas);
  exigir(dadas.length, 'No hay respuestas por guardar.');
  return new Map(
    dadas.map(({ preguntaId, respuestaNumero, respuestaOpcion, respuestaTexto }): [number, number | string] => {
      const pregunta = preguntasDe(tienda).find(({ id }) => id === idDe(preguntaId));
      exigir(pregunta, 'La encuesta cambió. Vuelve a abrirla para responderla.');
      if (pregunta.tipo === 'LIKERT') {
        const nota = [1, 2, 3, 4, 5].find((una) => una === respuestaNumero);
        exigir(nota, 'Elige un número del 1 al 5.');
        return [pregunta.id, nota];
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
