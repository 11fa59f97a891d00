// An inbox: one category at a time, and of that as many pages as somebody asked for. The inboxes of all portals work so.
import { corregirCopia, guardarCopia, leerCopia } from '../copias';
import { type PaginaDeAvisos, POR_PAGINA, TODAS } from '../datos/avisos';
import { cargarEn, redibujar } from '../listas/cargar-en';
import { PeticionRechazada } from '../peticiones/contestacion';

/** What is on the screen. */
interface Carpeta<Aviso> extends PaginaDeAvisos<Aviso> {
  categoria: string;
  /** Where the next page begins. */
  siguiente: number;
}

interface Opciones<Aviso> {
  lugar: HTMLElement;
  pedir: (filtros: { categoria: string; limit: number; offset: number }) => Promise<PaginaDeAvisos<Aviso>>;
  dibujar: (avisos: Aviso[], hayMas: boolean) => unknown;
  alElegir: (categoria: string) => void;
  alContar: (sinLeer: number) => void;
  /** Key of the first page of all, which stays on the device. */
  copia: () => string;
  /** What is said above that page while there is no newer one, and where there is none at all. */
  textos: { conCopia: string; sinCopia: string };
}

function sinLasDe<Aviso extends { id: string }>(puestas: Aviso[], avisos: Aviso[]): Aviso[] {
  const ids = new Set(puestas.map(({ id }) => id));
  return avisos.filter(({ id }) => !ids.has(id));
}

export function prepararBuzon<Aviso extends { id: string; leida: boolean }>(opciones: Opciones<Aviso>) {
  const { lugar, pedir, dibujar, alElegir, alContar, copia, textos } = opciones;
  let elegida = TODAS;
  let abierta: Carpeta<Aviso> | undefined;
  /** What the server gave. A copy that stands on the screen is none of them. */
  const servidas = new WeakSet<Carpeta<Aviso>>();
  const ampliandose = new WeakSet<Carpeta<Aviso>>();
  /** The server did not give what was asked for last. */
  let fallo = false;
  let sinLeer = 0;
  /** Id of the newest notice that was on the screen. */
  let masNueva = 0;

  function contar(cuantas: number) {
    sinLeer = cuantas;
    alContar(cuantas);
  }

  async function traer(categoria: string, offset: number): Promise<Carpeta<Aviso>> {
    const pagina = await pedir({ categoria, limit: POR_PAGINA, offset });
    contar(pagina.sinLeer);
    const carpeta = { ...pagina, categoria, siguiente: offset + POR_PAGINA };
    servidas.add(carpeta);
    return carpeta;
  }

  function mostrar(categoria: string, preguntar: () => Promise<Carpeta<Aviso>>): Promise<void> {
    elegida = categoria;
    abierta = undefined;
    fallo = false;
    alElegir(categoria);
    const poner = (carpeta: Carpeta<Aviso>) => {
      abierta = carpeta;
      masNueva = Math.max(masNueva, ...carpeta.avisos.map(({ id }) => Number(id) || 0));
      return dibujar(carpeta.avisos, carpeta.siguiente < carpeta.total);
    };
    const clave = categoria === TODAS ? copia : undefined;
    return cargarEn(lugar, preguntar, poner, clave, { seGuarda: ({ avisos }) => avisos.length > 0 });
  }

  /** The stored page is one of all categories: it shows as that, whichever was asked for. */
  function volverALaCopia(categoria: string, error: unknown): Error {
    const sinSesion = error instanceof PeticionRechazada && error.sinSesion ? error : undefined;
    const guardada = leerCopia<Carpeta<Aviso>>(copia());
    if (!guardada) return sinSesion ?? new Error(textos.sinCopia);
    const motivo = sinSesion ?? new Error(textos.conCopia);
    if (categoria !== elegida) return motivo;
    contar(guardada.datos.sinLeer);
    if (categoria !== TODAS) void mostrar(TODAS, () => Promise.reject(motivo));
    return motivo;
  }

  /** Shows a category from its newest notice on. */
  const abrir = (categoria = elegida): Promise<void> =>
    mostrar(categoria, async () => {
      try {
        return await traer(categoria, 0);
      } catch (error) {
        console.warn('[Buzón] Sin respuesta:', error);
        const seEsperaba = categoria === elegida;
        const motivo = volverALaCopia(categoria, error);
        fallo ||= seEsperaba;
        throw motivo;
      }
    });

  /** Brings what is new. What somebody has gone on to read stays below it, unless so much has come that it no longer joins. */
  async function renovar(): Promise<void> {
    if (fallo) return abrir();
    const carpeta = abierta;
    if (!carpeta || !servidas.has(carpeta)) return;
    const primera = await traer(carpeta.categoria, 0).catch((error) => console.warn('[Buzón] Sin novedades:', error));
    if (!primera) return;
    if (carpeta.categoria === TODAS && primera.avisos.length) guardarCopia(copia(), primera);
    if (carpeta !== abierta) return;
    const demas = sinLasDe(primera.avisos, carpeta.avisos);
    const nuevas = primera.avisos.length + demas.length - carpeta.avisos.length;
    if (nuevas < POR_PAGINA) {
      primera.avisos = [...primera.avisos, ...demas];
      primera.siguiente = carpeta.siguiente + nuevas;
    }
    Object.assign(carpeta, primera);
    redibujar(lugar);
  }

  return {
    elegida: () => elegida,
    abrir,
    renovar,

    /** How many are unread, as the page has learnt elsewhere. Another number means that the list is behind. */
    async contar(cuantas: number): Promise<void> {
      const haCambiado = cuantas !== sinLeer;
      contar(cuantas);
      if (haCambiado || fallo) await renovar();
    },

    /** What "all" means to whoever looks at the screen. Fails while there is nothing to look at. */
    alcance() {
      if (!abierta) throw new Error('Tus avisos aún no se han cargado. Inténtalo de nuevo en un momento.');
      return { hasta: masNueva, cuantas: sinLeer };
    },

    /** Adds the next page. What came in meanwhile has moved the others on: those that are here already come again. */
    async ampliar(): Promise<void> {
      const carpeta = abierta;
      if (!carpeta || ampliandose.has(carpeta)) return;
      ampliandose.add(carpeta);
      try {
        const { avisos, total, siguiente } = await traer(carpeta.categoria, carpeta.siguiente);
        carpeta.avisos.push(...sinLasDe(carpeta.avisos, avisos));
        Object.assign(carpeta, { total, siguiente });
        if (carpeta === abierta) redibujar(lugar);
      } finally {
        ampliandose.delete(carpeta);
      }
    },

    /** The server knows that this one has been read, or without an id all of them: the screen and the copy follow. */
    marcar(id?: string): void {
      const esNueva = (aviso: Aviso) => !aviso.leida && (id === undefined || aviso.id === id);
      if (id !== undefined && !abierta?.avisos.some(esNueva)) return;
      contar(id === undefined ? 0 : Math.max(0, sinLeer - 1));
      const marcada = (pagina: Carpeta<Aviso>) => ({
        ...pagina,
        sinLeer,
        avisos: pagina.avisos.map((aviso) => (esNueva(aviso) ? { ...aviso, leida: true } : aviso)),
      });
      if (abierta) Object.assign(abierta, marcada(abierta));
      corregirCopia(copia(), marcada);
      redibujar(lugar);
    },
  };
}
