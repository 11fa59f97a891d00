import { mostrarEspera } from '../../../runtime/avisos/carga';
import { sinConexion } from '../../comun/dispositivo';
import { seAcabaLaPaciencia } from '../../comun/marcas';
import { cargarAlumnos, cargarPresenciaPlantel } from '../clase/lista';

/** Where the answer comes sooner, no spinner is shown. */
const CALLADO_MS = 500;

const preguntar = async (): Promise<boolean> =>
  (await Promise.all([cargarAlumnos({ sigueComoEsta: true }), cargarPresenciaPlantel()])).every(Boolean);

/**
 * Loads who has come and who has a mark, before a whole class is marked at once. False where the school doesn't answer
 * within the timeout: then the screen may show old marks.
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
