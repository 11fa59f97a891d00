import { render } from 'lit-html';
import { mostrarNotificacion } from '../../../../runtime/avisos/notificacion';
import { porId } from '../../../../runtime/elementos';
import { horaDeMinutos } from '../../../../runtime/formato/hora-escolar';
import { elegir, ofrecer } from '../../../../runtime/formulario/opciones';
import { enviarEnReposo } from '../../../../runtime/formulario/reposo';
import { quiereMovimiento } from '../../../../runtime/movimiento';
import type { EstadoDeHorario, Horario, Par } from '../../datos/horarios';
import { escribirFallo } from '../fallo';
import { esPosible, mover, movimientoDe } from './calculo';
import type { PalabrasDeAjuste } from './palabras';
import { panelDeAjuste } from './panel';

interface Opciones<Uno extends Horario> {
  palabras: PalabrasDeAjuste;
  /** Gives an entry's name among the choices. */
  llamar: (uno: Uno) => string;
  /** Gives the times in force, as the list has them. */
  horasDe: (uno: Uno) => readonly [inicio: string, fin: string];
  pedirEstado: (id: string) => Promise<EstadoDeHorario>;
  ajustar: (id: string, inicio: string, fin: string) => Promise<unknown>;
  restaurar: (id: string) => Promise<unknown>;
  /** Follows a change: the list is not what it was. */
  alCambiar: () => unknown;
}

interface Ajuste<Uno> {
  /** Takes over the list as the server has it now. The choice stays, unless its entry is gone. */
  ofrecer: (todos: readonly Uno[]) => void;
  abrir: (uno: Uno) => Promise<void>;
}

const RESALTE = ['outline-3', 'outline-offset-4', 'outline-brand'];
const RESALTE_MS = 1500;

/** Scrolls to the panel and marks it, for who has opened it from elsewhere on the page. */
function senalar(lugar: HTMLElement): void {
  lugar.scrollIntoView({ behavior: quiereMovimiento() ? 'smooth' : 'instant', block: 'center' });
  lugar.classList.add(...RESALTE);
  setTimeout(() => lugar.classList.remove(...RESALTE), RESALTE_MS);
}

function avisarFallo(error: unknown): void {
  console.warn('[Horarios] Ajuste sin hacer:', error);
  mostrarNotificacion(escribirFallo(error), 'error');
}

/** Takes charge of the card of `tarjetaDeAjuste`. */
export function prepararAjuste<Uno extends Horario>(opciones: Opciones<Uno>): Ajuste<Uno> {
  const { palabras, llamar, horasDe } = opciones;
  const eleccion = porId(`horario-${palabras.de}-select`, HTMLSelectElement);
  const lugar = porId(`ajuste-${palabras.de}-container`);
  let elegido = '';
  let ofrecidos: readonly Uno[] = [];
  /** Times of the chosen entry. Until they have come nothing can be applied. */
  let estado: EstadoDeHorario | undefined;
  let movimiento: Par = { inicio: 0, fin: 0 };

  function dibujar() {
    lugar.classList.toggle('hidden', !estado);
    const alMover = (nuevo: Par) => {
      movimiento = nuevo;
      dibujar();
    };
    const nombre = eleccion.options[eleccion.selectedIndex]?.text ?? '';
    const panel = estado && panelDeAjuste({ nombre, estado, movimiento, palabras, alMover, alAplicar, alRestaurar });
    render(panel, lugar);
  }

  /** Asks for an entry's times and shows them. Without an id the card is empty. */
  async function cargar(id: string) {
    if (elegido !== id) estado = undefined;
    elegido = id;
    dibujar();
    if (!id) return;
    try {
      const llegado = await opciones.pedirEstado(id);
      if (elegido !== id) return;
      estado = llegado;
      movimiento = movimientoDe(llegado);
      dibujar();
    } catch (error) {
      if (elegido !== id) return;
      avisarFallo(error);
      if (!estado) eleccion.value = '';
    }
  }

  async function hacer(boton: HTMLButtonElement, mientras: string, pedir: () => Promise<unknown>, hecho: string) {
    const id = elegido;
    let hizo = false;
    await enviarEnReposo(lugar, boton, mientras, async () => {
      try {
        await pedir();
        hizo = true;
      } catch (error) {
        avisarFallo(error);
      }
    });
    if (!hizo) return;
    mostrarNotificacion(hecho, 'success');
    if (elegido === id) await cargar(id);
    opciones.alCambiar();
  }

  function alAplicar(boton: HTMLButtonElement) {
    if (!estado) return;
    const nuevo = mover(estado, movimiento);
    if (palabras.nadaQueAplicar && !movimiento.inicio && !movimiento.fin)
      mostrarNotificacion(palabras.nadaQueAplicar, 'warning');
    else if (!esPosible(nuevo)) mostrarNotificacion(palabras.imposible, 'error');
    else {
      const [inicio, fin] = [nuevo.inicio, nuevo.fin].map(horaDeMinutos) as [string, string];
      const { id } = estado;
      void hacer(boton, 'Aplicando...', () => opciones.ajustar(id, inicio, fin), palabras.ajustado);
    }
  }

  function alRestaurar(boton: HTMLButtonElement) {
    const { id } = estado ?? {};
    if (id) void hacer(boton, 'Restaurando...', () => opciones.restaurar(id), palabras.restaurado);
  }

  /** Tells whether somebody has changed the entry since the panel took its times. */
  const haCambiado = (uno: Uno) =>
    estado && horasDe(uno).join() !== [estado.vigente.inicio, estado.vigente.fin].map(horaDeMinutos).join();

  const poner = (unos: readonly Uno[]) =>
    ofrecer(
      eleccion,
      unos.map((uno) => ({ id: uno.id, nombre: llamar(uno) })),
    );
  /** Offers all entries once somebody reaches for the list: thousands of choices would hold the page up. */
  const ponerTodos = () => {
    if (eleccion.length <= ofrecidos.length) poner(ofrecidos);
  };

  for (const alcance of ['pointerenter', 'focus']) eleccion.addEventListener(alcance, ponerTodos);
  eleccion.addEventListener('change', () => cargar(eleccion.value));
  return {
    ofrecer(todos) {
      if (todos === ofrecidos) return;
      ofrecidos = todos;
      const suyo = todos.find(({ id }) => id === elegido);
      if (!suyo) eleccion.value = '';
      poner(document.activeElement === eleccion ? todos : suyo ? [suyo] : []);
      if (elegido && (!suyo || haCambiado(suyo))) void cargar(suyo?.id ?? '');
    },
    async abrir(uno) {
      elegir(eleccion, uno.id, llamar(uno));
      await cargar(uno.id);
      if (estado?.id === uno.id) senalar(lugar);
    },
  };
}
