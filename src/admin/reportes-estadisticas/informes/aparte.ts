import { sinIrse } from '../../../runtime/inicio/sin-irse';
import { avisar } from '../avisar';

/** Time after which whoever waits is told that they needn't. */
const SIN_SENAL_MS = 1500;

/** Has a script of its own make a file: a month of a large school would hold the page up. */
export async function hacerAparte<Archivo>(guion: string, datos: unknown): Promise<Archivo> {
  const aparte = new Worker(guion);
  const tarda = setTimeout(
    () => avisar('Generando el archivo...', 'info', 'Puedes seguir usando esta página mientras tanto.'),
    SIN_SENAL_MS,
  );
  try {
    const archivo = new Promise<Archivo>((listo, fallido) => {
      aparte.onmessage = ({ data }) => listo(data);
      aparte.onerror = ({ message }) => fallido(new Error(message));
      aparte.postMessage(datos);
    });
    return await sinIrse(archivo);
  } finally {
    clearTimeout(tarda);
    aparte.terminate();
  }
}
