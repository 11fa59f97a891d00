// Optimistic updates of an inbox: what somebody has read is kept until the server knows, and laid over its answers.
import { type Aviso, type FiltrosDeAvisos, type PaginaDeAvisos, POR_PAGINA, TODAS } from '../datos/avisos';
import { nuevoId } from '../nuevo-id';
import { Cola, type Peticion } from '../pendientes/cola';
import { numero, type Registro, texto } from '../registro';

interface Lectura {
  id: string;
  /** Set where all notices up to this id were read. What has come since is unread. */
  hasta?: number;
  /** Number of them that the server still counts as unread. */
  cuantas: number;
  /** The child whom the notices are about, in a guardian's inbox. */
  alumno: string;
}

interface Opciones {
  /** Name of the queue, and the key under which the device keeps it for each person. */
  nombre: string;
  clave: string;
  dueno: () => string | undefined;
  alumno?: () => string;
  pedir: (filtros: FiltrosDeAvisos, alumno: string) => Promise<PaginaDeAvisos>;
  marcar: (id: string) => Peticion;
  /** Marks all of the person's, whichever child they are about. */
  marcarTodas: () => Peticion;
}

const leer = (guardada: Registro): Lectura | undefined => {
  const id = texto(guardada, 'id');
  return id
    ? {
        id,
        hasta: numero(guardada, 'hasta'),
        cuantas: numero(guardada, 'cuantas') ?? 0,
        alumno: texto(guardada, 'alumno'),
      }
    : undefined;
};

const cubre = ({ id, hasta }: Lectura, aviso: Aviso) =>
  hasta === undefined ? id === aviso.id : Number(aviso.id) <= hasta;

const sumar = (lecturas: Lectura[]) => lecturas.reduce((suma, { cuantas }) => suma + cuantas, 0);

export function prepararLecturas({ nombre, clave, dueno, alumno = () => '', pedir, marcar, marcarTodas }: Opciones) {
  const hayDeOtros = async ({ sinLeer }: PaginaDeAvisos, deQuien: string) =>
    deQuien !== '' && (await pedir({ categoria: TODAS, limit: 1 }, '')).sinLeer > sinLeer;

  /** Gives the ids of the unread notices up to that one; nothing where there are no others, and "all" is right. */
  async function unaPorUna(hasta: number, deQuien: string): Promise<string[] | undefined> {
    const sinLeer: Aviso[] = [];
    for (let offset = 0; ; offset += POR_PAGINA) {
      const pagina = await pedir({ categoria: TODAS, limit: POR_PAGINA, offset }, deQuien);
      const hayNuevas = offset > 0 || pagina.avisos.some(({ id }) => Number(id) > hasta);
      if (!hayNuevas && !(await hayDeOtros(pagina, deQuien))) return undefined;
      sinLeer.push(...pagina.avisos.filter(({ leida }) => !leida));
      if (sinLeer.length >= pagina.sinLeer || offset + POR_PAGINA >= pagina.total)
        return sinLeer.map(({ id }) => id).filter((id) => Number(id) <= hasta);
    }
  }

  const cola = new Cola<Lectura>({
    nombre,
    clave: (quien) => `${clave}_${quien}`,
    dueno,
    leer,
    async peticion({ id, hasta, alumno: deQuien }) {
      if (hasta === undefined) return marcar(id);
      const ids = await unaPorUna(hasta, deQuien);
      return ids ? ids.map(marcar) : marcarTodas();
    },
    // The notice no longer exists.
    rechaza: (estado) => estado === 404,
  });

  /** Notices read on this page: an answer that was on its way meanwhile doesn't know of it. */
  const hechas: Lectura[] = [];
  const deEsteAlumno = <Una extends Lectura>(lecturas: Una[]) => lecturas.filter((una) => una.alumno === alumno());
  const esperan = () => deEsteAlumno(cola.propias());

  /** Keeps what was read and sends it, without anybody waiting for it or hearing of a refusal. */
  function anotar(lectura: Lectura): void {
    hechas.push(lectura);
    cola.entregar(lectura).catch((error) => console.warn('[Buzón] Sin marcar:', error));
  }

  return {
    cola,

    async leer(id: string): Promise<void> {
      anotar({ id, cuantas: 1, alumno: alumno() });
    },

    /** Marks all as read, of which `cuantas` are unread on the screen. */
    async leerTodas({ hasta, cuantas }: { hasta: number; cuantas: number }): Promise<void> {
      const antes = esperan();
      const todas = { id: nuevoId(), hasta, cuantas: cuantas + sumar(antes), alumno: alumno() };
      anotar(todas);
      const cupo = esperan().some(({ id }) => id === todas.id);
      if (cupo) for (const una of antes) cola.quitar(una);
    },

    /** Gives the server's count of unread notices without those that it doesn't know to be read. */
    descontar: (cuenta: number): number => Math.max(0, cuenta - sumar(esperan())),

    sobreponer(pagina: PaginaDeAvisos): PaginaDeAvisos {
      const leidas = [...deEsteAlumno(hechas), ...esperan()];
      const avisos = pagina.avisos.map((aviso) => ({
        ...aviso,
        leida: aviso.leida || leidas.some((una) => cubre(una, aviso)),
      }));
      const aLaVista = avisos.filter(({ leida }) => !leida).length;
      return { ...pagina, avisos, sinLeer: Math.max(aLaVista, pagina.sinLeer - sumar(esperan())) };
    },
  };
}
