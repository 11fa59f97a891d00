// How things are done, from what each screen offers and from the school's own documents.
import { PAGE_HINTS } from '../../../../src/assistant/chat-assistant/consejos';
import { normalizarTextoBusqueda } from '../../../../src/runtime/formato/busqueda';
import type { Portal } from '../../../modelo/tipos';
import { buscarFragmentos } from '../../../tienda/conocimiento';
import type { Tienda } from '../../../tienda/tienda';
import type { Respuesta } from './respuesta';

const CARPETAS: Record<Portal, string> = {
  personal: '/admin/',
  profesor: '/profesor/',
  tutor: '/tutor/',
  alumno: '/alumnos/',
};

const palabrasDe = (texto: string) => [
  ...new Set((normalizarTextoBusqueda(texto).match(/[\p{L}\d]{4,}/gu) ?? []).map((una) => una.slice(0, 6))),
];

const PARECIDA = 0.5;

/** The screens' tips whose question is most like this one. */
function consejoPara(portal: Portal, pregunta: string) {
  const palabras = palabrasDe(pregunta);
  return Object.entries(PAGE_HINTS)
    .filter(([pagina]) => pagina.startsWith(CARPETAS[portal]))
    .flatMap(([pagina, consejos]) =>
      consejos.map(([texto, suya]) => {
        const suyas = palabrasDe(`${suya} ${texto} ${pagina}`);
        return { pagina, texto, parecido: palabras.filter((una) => suyas.includes(una)).length / palabras.length };
      }),
    )
    .filter(({ parecido }) => parecido >= PARECIDA)
    .sort((uno, otro) => otro.parecido - uno.parecido)[0];
}

export function explicar(tienda: Tienda, portal: Portal, pregunta: string): Respuesta {
  const consejo = consejoPara(portal, pregunta);
  if (consejo) return { respuesta: `${consejo.texto}.\n\n[Ir a esa pantalla](${consejo.pagina})` };
  const [fragmento] = buscarFragmentos(tienda, pregunta);
  if (fragmento) return { respuesta: `${fragmento.content}\n\n(De "${fragmento.title}")` };
  return {
    respuesta:
      'No encontré la respuesta. Prueba con otras palabras, o escribe "Sugiero que…" para que la escuela lo agregue.',
  };
}
