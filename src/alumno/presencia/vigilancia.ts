import { intentar } from '../../runtime/peticiones/pedir';
import { type Registro, sinNulos } from '../../runtime/registro';

/** Whether a student has been marked in today's lesson, and how far its teacher is. */
export interface EstadoClase {
  success: boolean;
  registrado: boolean;
  estado: string | null;
  hora: string | null;
  metodo: string | null;
  ultimoMovimiento: string | null;
  retrasoMinutos: number;
  observaciones: string | null;
  sesionDocente: { activa: boolean; estado: string; profesor?: string };
}

const LIMITE = 75;
const PRIMERA_MS = 600;
const CADA_MS = 1800;

const leerEstado = (respuesta: Registro): Partial<EstadoClase> => sinNulos(respuesta);

/** Nothing without a class, and nothing when the school gives no answer that can be read. */
export async function checkStatus(idClase: string | number): Promise<Partial<EstadoClase> | null> {
  if (!idClase) return null;
  try {
    const { estado, datos } = await intentar('/api/alumno/dashboard/estado-clase', {
      filtros: { idClase },
      leer: leerEstado,
    });
    return estado < 400 ? datos : null;
  } catch (error) {
    console.warn('[StudentAttendance] Sin estado de la clase:', error);
    return null;
  }
}

interface Sucesos {
  alLeer: (estado: Partial<EstadoClase>) => void;
  alAgotarse: () => void;
}

export interface Vigilancia {
  /** Looks at once, besides the regular times. */
  revisar: () => Promise<Partial<EstadoClase> | null>;
  terminar: () => void;
}

/** Asks again and again whether the teacher's list has the student. What is answered after the end is dropped. */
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
