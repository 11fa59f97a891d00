import { mostrar, porId } from '../../runtime/elementos';
import { soloLaUltima } from '../../runtime/la-ultima';
import { type ClaseAbierta, pedirClasesAbiertas } from '../comun/datos/clases-abiertas';

let clases: ClaseAbierta[] = [];
const preguntar = soloLaUltima();

const lista = () => porId('select-clase', HTMLSelectElement);

export const hayClases = (): boolean => clases.length > 0;
export const claseElegida = (): ClaseAbierta | undefined => clases.find(({ idSesion }) => idSesion === lista().value);

function ofrecer(abiertas: ClaseAbierta[], siNoHay: string): void {
  clases = abiertas;
  const opciones = clases.map(({ label, idSesion }) => new Option(label, idSesion));
  lista().replaceChildren(...(hayClases() ? opciones : [new Option(siNoHay, '')]));
  lista().disabled = !hayClases();
}

/** Offers the classes that are open now. */
export async function cargarClasesActivas(): Promise<void> {
  const esLaUltima = preguntar();
  ofrecer([], 'Cargando...');
  mostrar(false, 'no-clases-warning');
  const abiertas = await pedirClasesAbiertas().catch((error) => {
    console.warn('[Proyector QR] Clases sin respuesta:', error);
    return undefined;
  });
  if (!esLaUltima()) return;
  ofrecer(abiertas ?? [], abiertas ? '— Sin clases activas —' : 'Error al cargar');
  mostrar(abiertas?.length === 0, 'no-clases-warning');
}

/** Whether a class is still open. A server that does not answer has closed none. */
export async function sigueAbierta({ idSesion }: ClaseAbierta): Promise<boolean> {
  try {
    return (await pedirClasesAbiertas()).some((una) => una.idSesion === idSesion);
  } catch (error) {
    console.warn('[Proyector QR] Sin noticias de la clase:', error);
    return true;
  }
}
