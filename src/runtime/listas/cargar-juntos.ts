import { porId } from '../elementos';
import { cargarEn, recargar } from './cargar-en';

/**
 * Fills several places, each named by its id, with one answer: the figures, charts and table of one report. Each of
 * them waits, and says what went wrong, as with `cargarEn`. Asking again for one asks again for all.
 */
export async function cargarJuntos<Datos>(
  preguntar: () => Promise<Datos>,
  dibujos: Record<string, (datos: Datos) => unknown>,
): Promise<void> {
  const partes = Object.entries(dibujos).map(([id, dibujar]) => ({ lugar: porId(id), dibujar }));
  let comun: Promise<Datos> | undefined;
  /** Asks once, for all places that `pedirTodos` loads. */
  function enUna<Resultado>(pedirTodos: (respuesta: Promise<Datos>) => Resultado): Resultado {
    comun = preguntar();
    const resultado = pedirTodos(comun);
    comun = undefined;
    return resultado;
  }
  const preguntarDesde = (lugar: HTMLElement) => () =>
    comun ??
    enUna((respuesta) => {
      for (const otra of partes) if (otra.lugar !== lugar) void recargar(otra.lugar);
      return respuesta;
    });
  await Promise.all(enUna(() => partes.map(({ lugar, dibujar }) => cargarEn(lugar, preguntarDesde(lugar), dibujar))));
}
