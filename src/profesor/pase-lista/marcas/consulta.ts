import { mostrarEspera } from '../../../runtime/avisos/carga';
import { sinConexion } from '../../comun/dispositivo';
import { seAcabaLaPaciencia } from '../../comun/marcas';
import { cargarAlumnos, cargarPresenciaPlantel } from '../clase/lista';

/** An answer that comes sooner needs no word about it. */
const CALLADO_MS = 500;

const preguntar = async (): Promise<boolean> =>
  (await Promise.all([cargarAlumnos({ sigueComoEsta: true }), cargarPresenciaPlantel()])).every(Boolean);

/**
 * Asks the school who has come and who has a mark, before many get one at once. False where it doesn't answer soon: what the
 * screen shows may be old.
 */
export async function ponerseAlDiaAntes(): Promise<boolean> {
  if (sinConexion()) return false;
  let terminar: (() => void) | undefined;
  const espera = setTimeout(() => {
    terminar = mostrarEspera('Preguntando a la escuela quién ya llegó...');
  }, CALLADO_MS);
  const contesta = await Promise.race([preguntar(), seAcabaLaPaciencia()]);
  clearTimeout(espera);
  terminar?.();
  return contesta;
}
