import { pedir } from '../../../runtime/peticiones/pedir';
import { esLista, type Registro, registroDe, texto, unoDe } from '../../../runtime/registro';

const DIRECCION = '/api/dashboard/preferences';

/** Longest wait: a card should come or go at once. */
const PLAZO_MS = 8000;

const textos = (valor: unknown): string[] =>
  esLista(valor) ? (valor as unknown[]).filter((uno) => typeof uno === 'string') : [];

/** Reads a layout. An earlier one has its cards in its areas alone. */
export function leerPreferencias(crudo: Registro) {
  const areas = Object.fromEntries(
    Object.entries(registroDe(crudo.areas)).map(([area, suyas]) => [area, textos(suyas)]),
  );
  const lista = textos(crudo.activeWidgets);
  const activeWidgets = lista.length ? lista : [...new Set(Object.values(areas).flat())];
  return {
    /** Keys of the cards, in their order. */
    activeWidgets,
    /** Earlier layouts had several. */
    areas: Object.keys(areas).length ? areas : { canvas: activeWidgets },
    widgetSizes: Object.fromEntries(
      Object.entries(registroDe(crudo.widgetSizes)).map(([clave, tamano]) => [clave, String(tamano)]),
    ),
    preset: texto(crudo, 'preset') || 'balanced',
  };
}

/** Layout that somebody has given the staff home. Keys of cards that this version doesn't know are kept. */
export type Preferencias = ReturnType<typeof leerPreferencias>;

/** Asks for the person's layout. Gives nothing where the server has none. */
export const pedirPreferencias = () =>
  pedir(DIRECCION, {
    plazo: PLAZO_MS,
    leer(respuesta) {
      const registro = 'data' in respuesta ? respuesta.data : respuesta;
      return registro === null ? undefined : unoDe(registro, leerPreferencias);
    },
  });

export const guardarPreferencias = (preferencias: Preferencias) =>
  pedir(DIRECCION, { metodo: 'PUT', cuerpo: preferencias, plazo: PLAZO_MS, aunqueSeCierre: true });

/** Reads which cards the server's AI would give to somebody of this role. */
const leerSugerencia = (datos: Registro) => ({
  titulo: texto(datos, 'titulo') || 'Sugerencia inteligente de IA para tu rol',
  rol: texto(datos, 'rol') || 'Rol',
  motivo: texto(datos, 'motivo') || 'Distribución adaptada a tus prioridades operativas.',
  /** Also keys of cards that this version doesn't know. */
  orden: textos(datos.ordenSugerido),
});

export type Sugerencia = ReturnType<typeof leerSugerencia>;

export const pedirSugerencia = () =>
  pedir('/api/dashboard/ai-role-recommendation', {
    plazo: 60_000,
    leer: ({ data }) => unoDe(data, leerSugerencia),
  });
