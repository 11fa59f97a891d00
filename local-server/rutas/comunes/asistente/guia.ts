// Leads whoever asks the assistant how something is done to its screen.
import { MENU_ALUMNO } from '../../../../src/alumno/marco/opciones';
import { CONSEJOS } from '../../../../src/assistant/chat-assistant/consejos';
import { normalizarTextoBusqueda } from '../../../../src/runtime/formato/busqueda';
import { MENU_PERSONAL, MENU_PROFESOR, type Menu } from '../../../../src/shell/menu/opciones';
import { entradasDe } from '../../../../src/shell/menu/permiso';
import { MENU_TUTOR } from '../../../../src/tutor/marco/opciones';
import type { Cuenta, Portal } from '../../../modelo/tipos';
import { buscarFragmentos } from '../../../tienda/conocimiento';
import type { Tienda } from '../../../tienda/tienda';
import { abre } from './permitido';

const PORTALES: Record<Portal, [carpeta: string, menu: Menu]> = {
  personal: ['/admin/', MENU_PERSONAL],
  profesor: ['/profesor/', MENU_PROFESOR],
  alumno: ['/alumnos/', MENU_ALUMNO],
  tutor: ['/tutor/', MENU_TUTOR],
};

const palabrasDe = (texto: string): string[] => normalizarTextoBusqueda(texto).match(/[a-z\d]+/g) ?? [];

/** Answers a question that a screen offers with the tip that stands beside it there. */
export function consejoPara(quien: Cuenta, pregunta: string): string | undefined {
  const [carpeta] = PORTALES[quien.portal];
  const buscada = palabrasDe(pregunta).join(' ');
  for (const [pagina, consejos] of Object.entries(CONSEJOS)) {
    const [consejo] = consejos.find(([, suya]) => palabrasDe(suya).join(' ') === buscada) ?? [];
    if (consejo && pagina.startsWith(carpeta) && abre(quien, pagina))
      return `${consejo}\n\n[Ir a esa pantalla](${pagina})`;
  }
  return undefined;
}

/** Names the screen whose entry in the menu has most of the question's words, each known by its beginning. */
function pantallaPara(quien: Cuenta, pregunta: string): string | undefined {
  const [, menu] = PORTALES[quien.portal];
  const comienzosDe = (texto: string) => palabrasDe(texto).flatMap((una) => (una.length > 3 ? una.slice(0, 5) : []));
  const buscados = comienzosDe(pregunta);
  const [mejor] = entradasDe(menu)
    .filter(({ href }) => abre(quien, href))
    .map((entrada) => ({
      ...entrada,
      comunes: comienzosDe(entrada.texto).filter((uno) => buscados.includes(uno)).length,
    }))
    .sort((una, otra) => otra.comunes - una.comunes);
  return mejor?.comunes ? `Eso está en [${mejor.texto}](${mejor.href}).` : undefined;
}

const SIN_RESPUESTA =
  'No encontré la respuesta. Prueba con otras palabras, o escribe "Sugiero que…" para que la escuela lo agregue.';

/**
 * Answers what nobody else knows: from the school's own documents, or with a screen. A student may have asked for help.
 */
export function explicar(tienda: Tienda, quien: Cuenta, pregunta: string): string {
  const [fragmento] = buscarFragmentos(tienda, pregunta);
  if (fragmento) return `${fragmento.content}\n\n(De "${fragmento.title}")`;
  const respuesta = pantallaPara(quien, pregunta) ?? SIN_RESPUESTA;
  return quien.portal === 'alumno'
    ? `${respuesta}\n\nSi necesitas hablar con alguien: [Pedir apoyo](/alumnos/ews-soporte.html)`
    : respuesta;
}
