import { type EstadoClase, pedirEstadoClase } from '../comun/datos/clase';

const LIMITE = 75;
const PRIMERA_MS = 600;
const CADA_MS = 1800;

/** Asks how a class is now. Gives null without a class, or without a readable answer. */
export async function checkStatus(idClase: string | number): Promise<EstadoClase | null> {
  if (!idClase) return null;
  try {
    return await pedirEstadoClase(idClase);
  } catch (error) {
    console.warn('[StudentAttendance] Sin estado de la clase:', error);
    return null;
  }
}

interface Sucesos {
  alLeer: (estado: EstadoClase) => void;
  alAgotarse: () => void;
}

export interface Vigilancia {
  /** Asks at once, besides the regular times. */
  revisar: () => Promise<EstadoClase | null>;
  terminar: () => void;
}

/** Polls for the student's mark. Answers that come after `terminar` are dropped. */
export function vigilar(idClase: string | number, { alLeer, alAgotarse }: Sucesos): Vigilancia {
  let hechas = 0;
  let vigente = true;

  async function revisar() {
    if (!vigente || !navigator.onLine) return null;
    if (++hechas > LIMITE) {
      alAgotarse();
      return null;
    }
    const estado = await checkStatus(idClase);
    if (estado && vigente) alLeer(estado);
    return estado;
  }

  const primera = setTimeout(revisar, PRIMERA_MS);
  const siguientes = setInterval(revisar, CADA_MS);
  return {
    revisar,
    terminar() {
      vigente = false;
      clearTimeout(primera);
      clearInterval(siguientes);
    },
  };
}
