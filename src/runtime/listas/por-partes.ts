import { noChange } from 'lit-html';
import { AsyncDirective, type ChildPart, directive, type PartInfo } from 'lit-html/async-directive.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { conservarFoco } from './foco';
import { dejarAsentarLista, escucharPulsaciones, msQueTrabajanEn } from './mano';

/** Rows that are drawn at once: more than a screen holds. */
const PARTE = 20;
/** Number of such parts that come without scrolling: in most schools that is the whole list. */
const DE_SUYO = 20;
/** Elements that a slow computer draws without standing still. A row may be a large card. */
const DE_UNA_VEZ = 1000;
/** Elements of the page after which no more come without scrolling: with many more it answers late. */
const BASTAN = 13_000;
/** Distance from the last row at which scrolling brings more. */
const CERCA = '2000px';

interface Lista<Una> {
  todas: readonly Una[];
  /** Tells the rows apart: one that comes again keeps its place and the focus. */
  clave: (una: Una) => string;
  dibujar: (una: Una, lugar: number) => unknown;
  /** Number of rows drawn at once. Each time after, at least half as many follow. */
  parte: number;
}

/** Makes the keys unique: the server may send a record twice. */
function sinRepetir<Una>(clave: (una: Una) => string) {
  const vistas = new Set<string>();
  return (una: Una, lugar: number) => {
    const suya = clave(una);
    const unica = vistas.has(suya) ? `${suya} ${lugar}` : suya;
    vistas.add(unica);
    return unica;
  };
}

class PorPartes extends AsyncDirective {
  #lista: Lista<never> = { todas: [], clave: String, dibujar: String, parte: PARTE };
  #dibujadas = 0;
  #sitio: ChildPart | undefined;
  #espera: unknown;
  #vigia: IntersectionObserver | undefined;
  #reacomodo: ReturnType<typeof setTimeout> | undefined;

  constructor(sitio: PartInfo) {
    super(sitio);
    escucharPulsaciones();
  }

  render({ todas, clave, dibujar }: Lista<never>) {
    return repeat(todas.slice(0, this.#dibujadas), sinRepetir(clave), dibujar);
  }

  override update(sitio: ChildPart, [nueva]: [Lista<never>]) {
    this.#sitio = sitio;
    const lista = this.#bajoLaMano(nueva);
    this.#lista = lista;
    this.#dibujadas = Math.max(lista.parte, Math.min(this.#dibujadas, lista.todas.length));
    this.#esperar();
    return this.render(lista);
  }

  /**
   * Gives the rows as they can be drawn now. While somebody works in the list they keep their places, with the newest
   * data: who is gone pales there, and who is new comes once the hand rests.
   */
  #bajoLaMano(nueva: Lista<never>): Lista<never> {
    const { todas, clave } = this.#lista;
    const lugar = this.#lugar;
    const seMueve = (una: never, i: number) => {
      const llega = nueva.todas[i];
      return llega !== undefined && nueva.clave(llega) !== clave(una);
    };
    if (this.#reacomodo !== undefined) this.#palidecer(() => false);
    clearTimeout(this.#reacomodo);
    this.#reacomodo = undefined;
    if (!lugar || !todas.slice(0, this.#dibujadas).some(seMueve)) return nueva;
    const vigentes = new Map(nueva.todas.map((una) => [nueva.clave(una), una]));
    const sigue = (una: never) => vigentes.has(clave(una));
    const espera = todas.some(sigue) ? msQueTrabajanEn(lugar) : 0;
    if (!espera) {
      dejarAsentarLista(lugar);
      return nueva;
    }
    this.#reacomodo = setTimeout(() => this.#reacomodar(nueva), espera);
    this.#palidecer((una) => !sigue(una));
    return { ...nueva, todas: todas.map((una) => vigentes.get(clave(una)) ?? una) };
  }

  /** Pales the rows of those who are gone, once they are drawn. */
  #palidecer(seFue: (una: never) => boolean) {
    queueMicrotask(() => {
      const filas = this.#lugar?.children ?? [];
      for (const [i, una] of this.#lista.todas.slice(0, filas.length).entries())
        filas[i]?.toggleAttribute('data-ya-no-esta', seFue(una));
    });
  }

  /** Puts the rows into their places, unless somebody is at work there again. */
  #reacomodar(nueva: Lista<never>) {
    const sitio = this.#sitio;
    const lugar = this.#lugar;
    if (!this.isConnected || !sitio || !lugar) return;
    conservarFoco(lugar, () => this.setValue(this.update(sitio, [nueva])));
    window.TesmorEnforcePermissions?.();
  }

  get #mitad() {
    return Math.ceil(this.#lista.parte / 2);
  }

  get #lugar() {
    return this.#sitio?.parentNode as HTMLElement | undefined;
  }

  get #siguientes() {
    if (document.getElementsByTagName('*').length > BASTAN) return 0;
    const faltan = DE_SUYO * this.#lista.parte - this.#dibujadas;
    const dibujados = this.#lugar?.getElementsByTagName('*').length ?? 0;
    const caben = Math.max(1, Math.floor((DE_UNA_VEZ * this.#dibujadas) / dibujados));
    // With each part the browser lays out all of the list: the longer it is, the more come at once.
    return Math.min(faltan, caben, Math.max(this.#mitad, Math.ceil(this.#dibujadas / 4)));
  }

  /** Draws more rows, and leaves those that stand there as they are. */
  #seguir(mas = this.#mitad) {
    const { todas, dibujar } = this.#lista;
    const antes = this.#dibujadas;
    this.#dibujadas = Math.min(antes + mas, todas.length);
    const nuevas: typeof dibujar = (una, lugar) => (lugar < antes ? noChange : dibujar(una, lugar));
    this.setValue(this.render({ ...this.#lista, dibujar: nuevas }));
    window.TesmorEnforcePermissions?.();
    this.#esperar();
  }

  #esperar() {
    this.disconnected();
    if (this.#dibujadas >= this.#lista.todas.length) return;
    window.addEventListener('beforeprint', this.#terminar);
    const espera = {};
    this.#espera = espera;
    requestAnimationFrame(() =>
      setTimeout(() => {
        if (this.#espera !== espera) return;
        const siguientes = this.#siguientes;
        if (siguientes > 0) this.#seguir(siguientes);
        else this.#vigilarLaUltima();
      }),
    );
  }

  #vigilarLaUltima() {
    const ultima = this.#lugar?.lastElementChild;
    this.#vigia = new IntersectionObserver((vistas) => vistas.some((una) => una.isIntersecting) && this.#seguir(), {
      rootMargin: CERCA,
      scrollMargin: CERCA,
    });
    if (ultima) this.#vigia.observe(ultima);
  }

  /** Draws all rows, for the printer. */
  #terminar = () => this.#seguir(Number.POSITIVE_INFINITY);

  override disconnected() {
    this.#espera = undefined;
    this.#vigia?.disconnect();
    window.removeEventListener('beforeprint', this.#terminar);
  }

  override reconnected() {
    this.#esperar();
  }
}

const porPartesDe = directive(PorPartes);

/**
 * Renders a long list lazily, without holding the page up: what a screen shows at once, the rest after it, and of
 * thousands only what somebody scrolls to. The list stands alone in its element.
 */
export const porPartes = <Una>(
  todas: readonly Una[],
  clave: Lista<Una>['clave'],
  dibujar: Lista<Una>['dibujar'],
  parte = PARTE,
) => porPartesDe({ todas, clave, dibujar, parte } as unknown as Lista<never>);
