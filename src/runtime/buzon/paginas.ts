// An inbox: one category at a time, and of that as many pages as somebody asked for. The inboxes of all portals work so.
import { corregirCopia, leerCopia } from '../copias';
import { cargarEn, redibujar } from '../listas/cargar-en';

/** The category that leaves nothing out. */
export const TODAS = 'all';

const POR_PAGINA = 20;

interface Pagina<Aviso> {
  avisos: Aviso[];
  /** How many the category has. */
  total: number;
  /** How many are unread, whatever their category. */
  sinLeer: number;
}

/** What is on the screen. */
interface Carpeta<Aviso> extends Pagina<Aviso> {
  categoria: string;
  /** Where the next page begins. */
  siguiente: number;
}

interface Opciones<Aviso> {
  lugar: HTMLElement;
  pedir: (filtros: { categoria: string; limit: number; offset: number }) => Promise<Pagina<Aviso>>;
  dibujar: (avisos: Aviso[], hayMas: boolean) => unknown;
  alElegir: (categoria: string) => void;
  alContar: (sinLeer: number) => void;
  /** Key of the first page of all, which stays on the device. */
  copia: string;
  /** What is said above that page while there is no newer one, and where there is none at all. */
  textos: { conCopia: string; sinCopia: string };
}

export function prepararBuzon<Aviso extends { id: string; leida: boolean }>(opciones: Opciones<Aviso>) {
  const { lugar, pedir, dibujar, alElegir, alContar, copia, textos } = opciones;
  let elegida = TODAS;
  let abierta: Carpeta<Aviso> | undefined;
  const ampliandose = new WeakSet<Carpeta<Aviso>>();
  let sinLeer = 0;

  function contar(cuantas: number) {
    sinLeer = cuantas;
    alContar(cuantas);
  }

  async function traer(categoria: string, offset: number): Promise<Carpeta<Aviso>> {
    const pagina = await pedir({ categoria, limit: POR_PAGINA, offset });
    contar(pagina.sinLeer);
    return { ...pagina, categoria, siguiente: offset + POR_PAGINA };
  }

  function mostrar(categoria: string, preguntar: () => Promise<Carpeta<Aviso>>): Promise<void> {
    elegida = categoria;
    abierta = undefined;
    alElegir(categoria);
    const poner = (carpeta: Carpeta<Aviso>) => {
      abierta = carpeta;
      return dibujar(carpeta.avisos, carpeta.siguiente < carpeta.total);
    };
    const clave = categoria === TODAS ? copia : undefined;
    return cargarEn(lugar, preguntar, poner, clave, ({ avisos }) => avisos.length > 0);
  }

  /** The stored page is one of all categories: it shows as that, whichever was asked for. */
  function volverALaCopia(categoria: string): Error {
    const guardada = leerCopia<Carpeta<Aviso>>(copia);
    if (!guardada) return new Error(textos.sinCopia);
    const motivo = new Error(textos.conCopia);
    if (categoria !== elegida) return motivo;
    contar(guardada.datos.sinLeer);
    if (categoria !== TODAS) void mostrar(TODAS, () => Promise.reject(motivo));
    return motivo;
  }

  return {
    contar,
    elegida: () => elegida,

    /** Shows a category from its newest notice on. */
    abrir: (categoria = elegida): Promise<void> =>
      mostrar(categoria, async () => {
        try {
          return await traer(categoria, 0);
        } catch (error) {
          console.warn('[Buzón] Sin respuesta:', error);
          throw volverALaCopia(categoria);
        }
      }),

    /** Adds the next page. What came in meanwhile has moved the others on: those that are here already come again. */
    async ampliar(): Promise<void> {
      const carpeta = abierta;
      if (!carpeta || ampliandose.has(carpeta)) return;
      ampliandose.add(carpeta);
      try {
        const { avisos, total, siguiente } = await traer(carpeta.categoria, carpeta.siguiente);
        const puestos = new Set(carpeta.avisos.map(({ id }) => id));
        carpeta.avisos.push(...avisos.filter(({ id }) => !puestos.has(id)));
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
      corregirCopia(copia, marcada);
      redibujar(lugar);
    },
  };
}
