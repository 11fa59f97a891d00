import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { pedirClasesActivas } from '../../comun/datos/clases';
import { GRACIA, yaSeCerro, yaSeCerroSola } from '../../comun/horas';
import { type Clase, claseActiva } from '../clase';

const REVISION_MS = 15_000;

const AL_TERMINAR_SU_HORA = {
  titulo: 'Clase Finalizada Automáticamente',
  texto: `La clase concluyó y fue cerrada automáticamente al cumplirse ${GRACIA} minutos posteriores a su horario de término.`,
};
const AL_CERRARSE = {
  titulo: 'Clase finalizada',
  texto: 'La clase activa ha terminado y fue cerrada automáticamente por el sistema.',
};

async function sigueActiva({ id }: Clase): Promise<boolean> {
  try {
    const activas = await pedirClasesActivas();
    return activas.some((cruda) => cruda.activa !== false && claseActiva(cruda).id === id);
  } catch (error) {
    console.warn('[Centro QR] Sin noticias de la clase:', error);
    return true;
  }
}

interface Interesado {
  alSeguir: () => void;
  alTerminar: (aviso: typeof AL_CERRARSE) => void;
}

/**
 * Checks now and then whether the projected class has ended, and tells so. A class that was opened after its hours goes
 * on. Gives the function that checks at once, and tells whether the class has ended.
 */
export function vigilarClase(
  clase: Clase,
  fin: AbortSignal,
  { alSeguir, alTerminar }: Interesado,
): () => Promise<boolean> {
  const abiertaTarde = yaSeCerro(clase.horaFin, enLaEscuela());
  async function revisar(): Promise<boolean> {
    const pasoSuHora = !abiertaTarde && (await yaSeCerroSola(clase.horaFin));
    const sigue = !pasoSuHora && (await sigueActiva(clase));
    if (!fin.aborted) {
      if (sigue) alSeguir();
      else alTerminar(pasoSuHora ? AL_TERMINAR_SU_HORA : AL_CERRARSE);
    }
    return !sigue;
  }
  const reloj = setInterval(() => document.hidden || revisar(), REVISION_MS);
  fin.addEventListener('abort', () => clearInterval(reloj), { once: true });
  return revisar;
}
