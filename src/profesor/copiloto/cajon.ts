// The copilot's drawer, which a page loads when somebody first opens it.
import { marcarBotones } from '../../assistant/comun/botones';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { botonPorId, escribir, estaAbierto, mostrar, porId } from '../../runtime/elementos';
import { pluralizar } from '../../runtime/formato/texto';
import { traer } from '../../runtime/peticiones/pedir';
import { traerEstilos } from '../../runtime/traer-estilos';
import { adoptar } from '../../shell/adoptar';
import { pedirContexto } from '../comun/datos/copiloto';
import { prepararBuzon } from './buzon';
import { prepararChat } from './chat';

const MARCADO = '/components/copiloto-profesor.html';
const ESTILOS = ['/css/mensajeria.css', '/css/profesor/copiloto-profesor.css'];

const capa = () => document.getElementById('copiloto-modal');

async function ponerMarcado(): Promise<void> {
  if (capa()) return;
  const respuesta = await traer(MARCADO);
  if (!respuesta.ok) throw new Error(`${MARCADO} contestó ${respuesta.status}`);
  const lugar = document.createElement('div');
  lugar.id = 'copiloto-docente-wrapper';
  lugar.append(...adoptar(await respuesta.text()));
  document.body.append(lugar);
}

async function presentarDocente(): Promise<void> {
  try {
    const { nombre, clases } = await pedirContexto();
    const deHoy = clases === undefined ? '' : `${pluralizar(clases, 'clase', 'clases')} hoy`;
    if (nombre) escribir('copiloto-sub-header', [nombre, deHoy].filter(Boolean).join(' • '));
  } catch (error) {
    console.warn('[CopilotoProfesor] Sin datos del docente:', error);
  }
}

function expandir(): void {
  const { dataset } = porId('copiloto-modal').querySelector('section') as HTMLElement;
  const ancho = dataset.ancho === undefined;
  if (ancho) dataset.ancho = '';
  else delete dataset.ancho;
  mostrar(!ancho, 'icon-copiloto-expandir');
  mostrar(ancho, 'icon-copiloto-contraer');
  const control = botonPorId('btn-copiloto-expandir');
  control.title = ancho ? 'Reducir panel' : 'Expandir panel';
  control.ariaLabel = control.title;
}

let callar = () => {};

const panel = () =>
  prepararPanel('copiloto-modal', () => {
    marcarBotones(false);
    callar();
  });

export function abrir(): void {
  if (estaAbierto('copiloto-modal')) return;
  window.TesmorChatAssistant?.close();
  panel().abrir();
  marcarBotones(true);
}

export const cerrar = (): void => panel().cerrar();

export async function preparar(): Promise<void> {
  await Promise.all([ponerMarcado(), ...ESTILOS.map((hoja) => traerEstilos(hoja))]);
  panel();
  callar = prepararChat();
  prepararBuzon();
  botonPorId('btn-copiloto-expandir').addEventListener('click', expandir);
  botonPorId('btn-toggle-copiloto').addEventListener('click', () => window.TesmorCopilotoProfesor?.toggle());
  void presentarDocente();
}
