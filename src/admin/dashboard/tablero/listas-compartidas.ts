// Lists that have a card of their own, and of which the tasks of the day are made as well.
import { pedirAlumnosEnRiesgo } from '../../comun/datos/alumnos-en-riesgo';
import { pedirAdeudosVencidos } from '../../comun/datos/cobranza/adeudos';

const VALE_MS = 20_000;

/** Gives the answer to a request also to the second card that shows it. A failure isn't shared. */
export function compartida<De extends unknown[], Datos>(pedir: (...de: De) => Promise<Datos>) {
  const paraElOtro = new Map<string, Promise<Datos>>();
  return (...de: De): Promise<Datos> => {
    const clave = de.join();
    const olvidar = () => paraElOtro.delete(clave);
    const conocida = paraElOtro.get(clave);
    if (conocida) {
      olvidar();
      return conocida;
    }
    const nueva = pedir(...de);
    paraElOtro.set(clave, nueva);
    nueva.then(() => setTimeout(olvidar, VALE_MS), olvidar);
    return nueva;
  };
}

export const alumnosEnRiesgo = compartida(pedirAlumnosEnRiesgo);
export const adeudosVencidos = compartida(pedirAdeudosVencidos);
