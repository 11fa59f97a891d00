import type { Locator, Page } from '@playwright/test';
import type { ServidorLocal } from '../../../local-server/arranque';
import type { Azar } from '../../../local-server/azar';
import { momento } from '../../../local-server/reloj';
import { vigilarCalma } from '../comun/paginas';
import { expect } from '../journey';
import { cambiarDePersona, ocultar } from '../persona';

/** Stands for the value of a thing that doesn't exist. */
export const NADA = 'nothing';

/** Stands for a value that nobody can foretell. */
export const CUALQUIERA = 'whatever';

/** Does something in the page, once more if that was on its way to another one. */
export const enLaPagina = (decir: () => Promise<void>) => expect(decir).toPass({ timeout: 20_000 });

const DESCANSOS = [
  ['a minute', 1 / 60],
  ['a lesson', 1],
  ['a night', 13],
  ['a weekend', 66],
] as const;

/** Things that the school has, by person and name: how often a text stands there, or the value that counts. */
export type EnLaEscuela = Map<string, unknown>;

export const claveDe = (quien: string, que: string) => `${quien}: ${que}`;

/** Names a thing that bears a day, so that one under another day counts as missing. */
export const enFecha = (que: string, fecha: string) => `${que} on ${fecha.slice(0, 10)}`;

/** Counts how often each text stands at the school under one person's name. */
export function contar(textos: { quien?: string; texto: string }[]): EnLaEscuela {
  const veces = new Map<string, number>();
  for (const { quien = 'nobody', texto } of textos) {
    const clave = claveDe(quien, texto);
    veces.set(clave, (veces.get(clave) ?? 0) + 1);
  }
  return veces;
}

/** People of one portal who share a device. */
export interface Gente {
  cuentas: (escuela: ServidorLocal) => string[];
  /** Page that sends what waits on the device. */
  inicio: string;
  acciones: Record<string, (dia: Dia) => Promise<unknown>>;
  enLaEscuela: (escuela: ServidorLocal) => EnLaEscuela;
}

/** Says that somebody hasn't waited for what the screen was to say. */
export class Prisa extends Error {}

interface Lugar {
  page: Page;
  escuela: ServidorLocal;
  azar: Azar;
  gente: Gente;
  pasarMinutos: (minutos: number) => Promise<void>;
  mostrarALaCamara: (qrText: string) => void;
}

/** Day of one device, with what its people may expect to find at the school. */
export class Dia {
  page: Page;
  quien = '';
  /** Script that tells opening pages that there is no network, while there is none. */
  sinRed: Awaited<ReturnType<Page['addInitScript']>> | undefined;
  readonly escuela: ServidorLocal;
  readonly azar: Azar;
  readonly cuentas: string[];
  readonly #pasarMinutos: Lugar['pasarMinutos'];
  /** Let the requests go on that a slow line holds back; undefined while none is. */
  #enCamino: (() => void)[] | undefined = [];
  readonly mostrarALaCamara: Lugar['mostrarALaCamara'];
  readonly presentes = new Set<string>();
  readonly pasos: string[] = [];
  readonly #calmas = new WeakMap<Page, () => Promise<void>>();
  readonly #gente: Gente;
  readonly #perdidos: string[] = [];
  /** Values that may stand at the school: only one, once the screen has called it saved. */
  readonly #posibles: Map<string, unknown[]>;
  /** Whether this person goes on as soon as something is on its way to the school. */
  #tienePrisa = false;
  #haEnviado = false;

  constructor({ page, escuela, azar, gente, pasarMinutos, mostrarALaCamara }: Lugar) {
    this.page = page;
    this.escuela = escuela;
    this.azar = azar;
    this.#pasarMinutos = pasarMinutos;
    this.mostrarALaCamara = mostrarALaCamara;
    this.cuentas = gente.cuentas(escuela);
    this.#vigilar(page);
    page.context().on('page', (otra) => this.#vigilar(otra));
    this.#gente = gente;
    this.#posibles = new Map([...gente.enLaEscuela(escuela)].map(([que, valor]) => [que, [valor ?? NADA]]));
  }

  anotar = (paso: string) => {
    this.pasos.push(`${momento(this.escuela.reloj.ahora())} ${paso}`);
  };

  /** Fills the device with other things for as long as this page is open. */
  llenar = () => enLaPagina(() => this.page.evaluate(() => void Reflect.set(window, 'lleno', true)));

  estaLleno = () => this.page.evaluate(() => 'lleno' in window);

  /** Leaves the page for one that does nothing. One that asks first, and loads anew by itself meanwhile, may hang there. */
  async #sale() {
    const { page } = this;
    const salir = () => enLaPagina(async () => void (await this.page.goto('/manifest.json')));
    await salir().catch(async () => {
      this.page = await page.context().newPage();
      await page.close();
      await salir();
    });
  }

  /** Signs somebody in on the device and opens a page. The page before has gone by then, and can't interfere. */
  async entra(quien: string, ruta = new URL(this.page.url()).pathname) {
    await this.#sale();
    await cambiarDePersona(this.page, this.escuela, quien);
    this.quien = quien;
    this.presentes.add(quien);
    await enLaPagina(async () => void (await this.page.goto(ruta)));
  }

  recarga = () => enLaPagina(async () => void (await this.page.reload()));

  otraPestana = () =>
    this.page
      .context()
      .pages()
      .find((page) => page !== this.page);

  /** Opens the page unless it is open already. Gives what it was opened for, once that shows. */
  async abrir(ruta: string, cosa: Locator) {
    if (new URL(this.page.url()).pathname !== ruta) await this.page.goto(ruta);
    await this.llega(expect(cosa).toBeVisible({ timeout: 4000 }));
    return cosa;
  }

  #vigilar = (page: Page) => void this.#calmas.set(page, vigilarCalma(page));

  /** Waits until the page has its answers and has drawn them. */
  enCalma = async (page = this.page) => this.#calmas.get(page)?.();

  /** Begins with something else, now and then in a hurry. */
  empieza() {
    this.#tienePrisa = this.azar.numero() < 0.25;
    this.#haEnviado = false;
  }

  /** Waits for what the page is to show. Who is in a hurry doesn't wait for what becomes of the things that were sent. */
  llega = async (espera: Promise<unknown>) => {
    if (!this.#tienePrisa || !this.#haEnviado) return this.#aparece(espera);
    espera.catch(() => {});
    await this.page.waitForTimeout(this.azar.entero(0, 400));
    throw new Prisa('goes on before the answer is there');
  };

  /** Waits for what the page is to show, but gives up once the page has nothing more to do. */
  #aparece = async (espera: Promise<unknown>) => {
    const { page } = this;
    const enReposo = async () => {
      for (let vez = 0; vez < 6; vez++) {
        await page.waitForTimeout(100);
        await this.enCalma(page);
      }
      throw new Error('the page has settled without it');
    };
    await Promise.race([espera, enReposo()]);
  };

  /** Holds a request back for so long, or until time passes. */
  tarda = (milisegundos: number) =>
    new Promise<void>((seguir) => {
      this.#enCamino?.push(seguir);
      setTimeout(seguir, this.#enCamino ? milisegundos : 0);
    });

  /** Moves the clocks. What is on its way arrives before: no request takes a night. */
  async pasarMinutos(minutos: number) {
    const enCamino = this.#enCamino ?? [];
    this.#enCamino = undefined;
    for (const seguir of enCamino) seguir();
    const calma = this.page.context().pages().map(this.enCalma);
    await Promise.race([Promise.all(calma), this.page.waitForTimeout(2000)]).catch(() => {});
    this.#enCamino = [];
    await this.#pasarMinutos(minutos);
  }

  /** Lets time pass, with the device put away and the page left open. */
  async descansa() {
    const [cuanto, horas] = this.azar.uno(DESCANSOS);
    this.anotar(`${cuanto} passes, with the page left open`);
    await enLaPagina(() => ocultar(this.page, true));
    await this.pasarMinutos(60 * horas);
    await enLaPagina(() => ocultar(this.page, false));
  }

  /** Types a text, key by key, over what stands there. Now and then the person takes a rest before sending it. */
  async escribe(campo: Locator, texto: string) {
    await campo.click();
    await this.page.keyboard.press('ControlOrMeta+a');
    await this.page.keyboard.type(texto);
    if (this.azar.numero() > 0.2) return;
    await this.descansa();
    // A letter that came back stands above it, and a grade may have got its decimal.
    const sigue = this.#aparece(expect(campo).toHaveValue(new RegExp(texto), { timeout: 4000 }));
    await sigue.catch(() => this.pierde(`${texto}: was typed, and went while the page lay open`));
  }

  /**
   * Presses what sends a text, with the mouse or by keys. Some don't wait for the answer, and type on in the field: if it
   * takes that, it isn't what they have sent.
   */
  async manda(boton: Locator, campo: Locator) {
    if (this.azar.numero() < 0.5) await boton.click();
    else await boton.press('Enter');
    if (this.azar.numero() > 0.4) return;
    this.anotar('  types on');
    await campo.focus({ timeout: 200 }).catch(() => {}); // it has gone with its dialog
    await this.page.keyboard.type('y'); // a space would press what has just opened
  }

  /** Makes a text that is the only one of its kind on this day. */
  nuevo = (que: string) => `${que} ${this.pasos.length}`;

  /** Notes what the person wants to stand at the school. It may or may not until the screen has called it saved. */
  quiere(que: string, valor: unknown = 1) {
    this.#haEnviado = true;
    const clave = claveDe(this.quien, que);
    this.#posibles.set(clave, [...(this.#posibles.get(clave) ?? [NADA]), valor]);
  }

  /** Notes that the screen has called it saved: from now on it has to stand at the school. */
  guardado(que: string, valor: unknown = 1) {
    this.#posibles.set(claveDe(this.quien, que), [valor]);
    this.anotar(`  saved: ${que} = ${valor}`);
  }

  /** Notes something that went wrong before it could get to the school. */
  pierde = (que: string) => void this.#perdidos.push(que);

  /** Tells whether the screen has called the thing's last change saved. */
  esSeguro = (que: string) => this.#posibles.get(claveDe(this.quien, que))?.length === 1;

  /** Gives what has become of a thing last, as far as this day knows. */
  ultimo = (que: string) => this.#posibles.get(claveDe(this.quien, que))?.at(-1);

  /** Finds what the school has otherwise than the screen has said, of everybody or of one person. */
  faltas(quien = ''): string[] {
    const enLaEscuela = this.#gente.enLaEscuela(this.escuela);
    const cosas = new Set([...this.#posibles.keys(), ...enLaEscuela.keys()]);
    const suyas = [...cosas].filter((que) => que.startsWith(quien && claveDe(quien, '')));
    const falsas = suyas.flatMap((que) => {
      const [hay, posibles] = [enLaEscuela.get(que) ?? NADA, this.#posibles.get(que) ?? [NADA]];
      return posibles.includes(hay) || posibles.includes(CUALQUIERA)
        ? []
        : [`${que}: the school has ${hay}, not ${posibles.join(' or ')}`];
    });
    return [...this.#perdidos, ...falsas];
  }
}
