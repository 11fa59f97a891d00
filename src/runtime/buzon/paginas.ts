// Runs an inbox, for all portals: it shows one category at a time, and of that as many pages as somebody asked for.
import { corregirCopia, guardarCopia, leerCopia } from '../copias';
import { type PaginaDeAvisos, POR_PAGINA, TODAS } from '../datos/avisos';
import { cargarEn, redibujar } from '../listas/cargar-en';
import { terminoLaSesion } from '../peticiones/contestacion';
import { type Carpeta, conLaSiguiente, conLeidas, conLoNuevo, estaSinLeer, type Marcable } from './carpeta';

/** A category that somebody has opened, and what has come of it. */
interface Apertura<Aviso> {
  categoria: string;
  /** Notices that are shown: the stored copy until the server answers, and after it has failed to. */
  carpeta?: Carpeta<Aviso>;
  respuesta?: 'recibida' | 'fallida';
}

interface Opciones<Aviso> {
  lugar: HTMLElement;
  pedir: (filtros: { categoria: string; limit: number; offset: number }) => Promise<PaginaDeAvisos<Aviso>>;
  dibujar: (avisos: Aviso[], hayMas: boolean) => unknown;
  alElegir: (categoria: string) => void;
  alContar: (sinLeer: number) => void;
  /** Key of the first page of all, which stays on the device. */
  copia: () => string;
  /** Texts for when there is no newer page: above the copy, and where there is none. */
  textos?: { conCopia: string; sinCopia: string };
}

const TEXTOS = {
  conCopia: 'Modo offline • Mostrando notificaciones en caché local.',
  sinCopia: 'Ocurrió un inconveniente al conectar con el buzón. Por favor intenta recargar la página.',
};

export function prepararBuzon<Aviso extends Marcable>(opciones: Opciones<Aviso>) {
  const { lugar, pedir, dibujar, alElegir, alContar, copia, textos = TEXTOS } = opciones;
  let abierta: Apertura<Aviso> = { categoria: TODAS };
  let sinLeer = 0;
  /** Id of the newest notice that was on the screen. */
  let masNueva = 0;
  /** The server has newer notices than the list. */
  let atrasada = false;

  function contar(cuantas: number) {
    sinLeer = cuantas;
    alContar(cuantas);
  }

  async function traer(categoria: string, offset: number): Promise<Carpeta<Aviso>> {
    const pagina = await pedir({ categoria, limit: POR_PAGINA, offset });
    atrasada = offset > 0 && (atrasada || pagina.sinLeer !== sinLeer);
    contar(pagina.sinLeer);
    return { ...pagina, siguiente: offset + POR_PAGINA };
  }

  function mostrar(apertura: Apertura<Aviso>, preguntar: () => Promise<Carpeta<Aviso>>): Promise<void> {
    abierta = apertura;
    alElegir(apertura.categoria);
    const poner = (carpeta: Carpeta<Aviso>) => {
      apertura.carpeta = carpeta;
      masNueva = Math.max(masNueva, ...carpeta.avisos.map(({ id }) => Number(id) || 0));
      return dibujar(carpeta.avisos, carpeta.siguiente < carpeta.total);
    };
    const clave = apertura.categoria === TODAS ? copia : undefined;
    return cargarEn(lugar, preguntar, poner, clave, { seGuarda: ({ avisos }) => avisos.length > 0 });
  }

  /** Changes the record that the place was given to draw, and draws it anew. */
  function cambiar(carpeta: Carpeta<Aviso>, cambiada: Carpeta<Aviso>) {
    Object.assign(carpeta, cambiada);
    redibujar(lugar);
  }

  /** Goes back to the stored page of all categories, whichever was asked for. Gives what is said above it. */
  function volverALaCopia(error: unknown): unknown {
    const guardada = leerCopia<Carpeta<Aviso>>(copia());
    const motivo = terminoLaSesion(error)
      ? error
      : new Error(guardada ? textos.conCopia : textos.sinCopia, { cause: error });
    if (!guardada) return motivo;
    contar(guardada.datos.sinLeer);
    if (abierta.categoria !== TODAS) {
      const apertura: Apertura<Aviso> = { categoria: TODAS, respuesta: 'fallida' };
      const porDecir = [motivo];
      void mostrar(apertura, () => (porDecir.length ? Promise.reject(porDecir.pop()) : empezar(apertura)));
    }
    return motivo;
  }

  async function empezar(apertura: Apertura<Aviso>): Promise<Carpeta<Aviso>> {
    try {
      const carpeta = await traer(apertura.categoria, 0);
      apertura.respuesta = 'recibida';
      return carpeta;
    } catch (error) {
      console.warn('[Buzón] Sin respuesta:', error);
      apertura.respuesta = 'fallida';
      throw apertura === abierta ? volverALaCopia(error) : error;
    }
  }

  /** Shows a category from its newest notice on. */
  function abrir(categoria = abierta.categoria): Promise<void> {
    const apertura: Apertura<Aviso> = { categoria };
    return mostrar(apertura, () => empezar(apertura));
  }

  /** Asks for what has come since, and keeps the pages that somebody has gone on to read. */
  async function renovar(): Promise<void> {
    atrasada = true;
    const { categoria, carpeta, respuesta } = abierta;
    if (respuesta === 'fallida') return abrir();
    if (!carpeta || !respuesta) return; // the answer is still to come
    const primera = await traer(categoria, 0).catch((error) => console.warn('[Buzón] Sin novedades:', error));
    if (!primera) return;
    if (categoria === TODAS && primera.avisos.length) guardarCopia(copia(), primera);
    cambiar(carpeta, conLoNuevo(carpeta, primera));
  }

  return {
    elegida: () => abierta.categoria,
    abrir,
    renovar,

    /** Takes the number of unread notices from elsewhere on the page. Another number means an outdated list. */
    async contar(cuantas: number): Promise<void> {
      const haCambiado = cuantas !== sinLeer;
      contar(cuantas);
      if (haCambiado || atrasada || abierta.respuesta === 'fallida') await renovar();
    },

    /** Gives what "all" means to whoever looks at the screen. Fails while there is nothing to look at. */
    alcance() {
      if (!abierta.carpeta) throw new Error('Tus avisos aún no se han cargado. Inténtalo de nuevo en un momento.');
      return { hasta: masNueva, cuantas: sinLeer };
    },

    async ampliar(): Promise<void> {
      const { categoria, carpeta } = abierta;
      if (!carpeta || carpeta.ampliandose) return;
      carpeta.ampliandose = true;
      try {
        const siguiente = await traer(categoria, carpeta.siguiente);
        cambiar(carpeta, conLaSiguiente(carpeta, siguiente));
      } finally {
        carpeta.ampliandose = false;
      }
    },

    /** Shows a notice as read, or all without an id, on the screen and in the copy. */
    marcar(id?: string): void {
      const { carpeta } = abierta;
      if (id !== undefined && !carpeta?.avisos.some((aviso) => estaSinLeer(aviso, id))) return;
      contar(id === undefined ? 0 : Math.max(0, sinLeer - 1));
      corregirCopia<Carpeta<Aviso>>(copia(), (guardada) => conLeidas(guardada, sinLeer, id));
      if (carpeta) cambiar(carpeta, conLeidas(carpeta, sinLeer, id));
    },
  };
}
