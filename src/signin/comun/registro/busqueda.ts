import { render, type TemplateResult } from 'lit-html';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';
import { campoPorId, escribir, mostrar, porId } from '../../../runtime/elementos';
import { comoCurp } from '../../../runtime/formato/curp';
import { CLAVE } from '../../../runtime/sesion/claves';
import { leerLocal } from '../../../runtime/sesion/local';
import { leerEntorno } from '../institucion/entorno';
import { escuelaElegida } from '../institucion/insignia';

const MINIMO = 3;
const PAUSA_MS = 300;

/** The pause before a whole CURP is searched for: nobody types on. */
const PAUSA_CON_CURP_MS = 50;

interface Busqueda<Alumno> {
  buscar: (escrito: string) => Promise<Alumno[]>;
  tarjeta: (alumno: Alumno) => TemplateResult;
  /** Number of characters from which it searches by itself. Enter searches from three on. */
  minimo?: number;
  /** Parameters of the address that bring a search along. The first that holds something counts. */
  parametros: readonly string[];
  /** Chooses the student whom the address means, among those that its search finds. */
  elegirSolo?: (encontrados: Alumno[]) => void;
}

/** Says in which school nobody was found, where the device and not the host decides it: it may be a brother's. */
function dondeSeBusco(): string {
  if (!leerEntorno().isMobileApp) return '';
  const antes = leerLocal(CLAVE.rol) && 'cierra tu sesión y ';
  return `Buscamos en ${escuelaElegida()}. Si es otra escuela, ${antes}cámbiala en el inicio de sesión.`;
}

/** Finds the student while the name or the CURP is being typed. */
export function prepararBusqueda<Alumno>(pagina: Busqueda<Alumno>): void {
  const { minimo = MINIMO, parametros } = pagina;
  const lugar = campoPorId('search-query');
  const lista = porId('results-list');
  let pendiente: ReturnType<typeof setTimeout> | undefined;
  /** Goes on with the search that the network cut. */
  let seguir: (() => void) | undefined;

  const loEscrito = () => lugar.value.trim();
  const dibujar = (alumnos: Alumno[]) => render(alumnos.map(pagina.tarjeta), lista);

  async function buscar(escrito: string, alEncontrar?: typeof pagina.elegirSolo): Promise<void> {
    seguir = undefined;
    try {
      const alumnos = await pagina.buscar(comoCurp(escrito));
      if (loEscrito() !== escrito) return;
      dibujar(alumnos);
      mostrar(false, 'search-spinner', 'search-initial-hint');
      escribir('donde-se-busco', dondeSeBusco());
      mostrar(alumnos.length === 0, 'search-empty-hint');
      (lista.firstElementChild ?? porId('search-empty-hint')).scrollIntoView({ block: 'nearest' });
      alEncontrar?.(alumnos);
    } catch (error) {
      console.error('Error buscando alumno:', error);
      if (loEscrito() !== escrito) return;
      dibujar([]);
      mostrar(false, 'search-spinner', 'search-empty-hint');
      mostrarNotificacion(`No se pudo buscar. ${mensajeDe(error)}`, 'warning');
      seguir = () => loEscrito() === escrito && void buscar(escrito, alEncontrar);
    }
  }

  function buscarTras(pausa: number, alcanza: boolean, alEncontrar?: typeof pagina.elegirSolo): void {
    clearTimeout(pendiente);
    mostrar(alcanza, 'search-spinner');
    if (alcanza) pendiente = setTimeout(buscar, pausa, loEscrito(), alEncontrar);
  }

  addEventListener('online', () => seguir?.());
  lugar.addEventListener('input', () => {
    const { length } = loEscrito();
    buscarTras(length === 18 ? PAUSA_CON_CURP_MS : PAUSA_MS, length >= minimo);
    if (length >= minimo) return;
    dibujar([]);
    mostrar(true, 'search-initial-hint');
    mostrar(false, 'search-empty-hint');
  });
  lugar.addEventListener('keydown', ({ key }) => {
    if (key === 'Enter') buscarTras(0, loEscrito().length >= MINIMO);
  });

  const direccion = new URLSearchParams(location.search);
  const pedido = parametros.map((nombre) => direccion.get(nombre)?.trim()).find(Boolean);
  if (pedido) {
    lugar.value = pedido;
    buscarTras(0, pedido.length >= minimo, pagina.elegirSolo);
  } else if (lugar.value) lugar.dispatchEvent(new Event('input')); // typed before this script was there
}
