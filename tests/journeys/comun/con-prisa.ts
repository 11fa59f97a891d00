// Hands that don't wait: they fill in a form, send it, and go on before the answer is there.
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../../local-server/arranque';
import type { PeticionRecibida } from '../../../local-server/pruebas';
import { DEL_MARCO } from './contratiempos';
import type { LUGARES } from './formularios';

/** Line to the school that brings an answer only when it is told to. */
export class LineaLenta {
  /** What the school was asked to change since the line became slow. */
  readonly cambios: PeticionRecibida[] = [];
  /** Whether it was asked for anything at all. */
  haPedido = false;
  readonly #esperan: (() => void)[] = [];
  #esLenta = false;
  #alLlegar = () => {};

  constructor(escuela: ServidorLocal) {
    escuela.estorbar((peticion) => {
      if (!this.#esLenta || DEL_MARCO.test(peticion.camino)) return undefined;
      if (peticion.metodo !== 'GET') this.cambios.push(peticion);
      this.haPedido = true;
      const hasta = new Promise<void>((soltar) => this.#esperan.push(soltar));
      this.#alLlegar();
      return { hasta };
    });
  }

  frenar() {
    this.cambios.length = 0;
    this.haPedido = false;
    this.#esLenta = true;
  }

  /** Brings what is asked from now on at once. Earlier answers still wait. */
  acelerar() {
    this.#esLenta = false;
  }

  /** Waits for a request. Gives false where the page has nothing to ask. */
  async retieneAlgo(enCalma: () => Promise<void>): Promise<boolean> {
    const llega = new Promise<void>((listo) => {
      this.#alLlegar = listo;
    });
    if (!this.#esperan.length) await Promise.race([llega, enCalma()]);
    return this.#esperan.length > 0;
  }

  soltarUna = () => this.#esperan.shift()?.();

  soltar() {
    this.acelerar();
    while (this.#esperan.length) this.soltarUna();
  }
}

const contenidoDe = (archivo: string) =>
  Buffer.alloc(2000, archivo.endsWith('.pdf') ? '%PDF-1.7\n' : '\x89PNG', 'latin1');

/** Fills the fields that are empty, key by key. Gives those in which something was typed. */
async function llenar(page: Page, numeroDeControl: string): Promise<string[]> {
  const hechos: string[] = [];
  const tecleados: string[] = [];
  for (;;) {
    await page.keyboard.press('Tab'); // after a press of the mouse arrows would scroll
    const relleno = await page.evaluate(([ya, numero]) => mirada.irAlSiguiente(ya, numero), [
      hechos,
      numeroDeControl,
    ] as const);
    if (!relleno) break;
    const { campo, teclas, tecla, archivo, elige, seGuarda } = relleno;
    hechos.push(campo);
    if (tecla) await page.keyboard.press(tecla);
    if (teclas) await page.keyboard.type(teclas);
    if (seGuarda) tecleados.push(campo);
    if (elige) await page.locator('form li button').filter({ visible: true }).first().click();
    if (archivo)
      await page.locator('input:focus').setInputFiles({ name: archivo, mimeType: '', buffer: contenidoDe(archivo) });
  }
  if (tecleados.length) return tecleados;
  const campo = await page.evaluate(() => mirada.irAUnTexto());
  if (campo) await page.keyboard.type('Otro texto');
  return campo ? [campo] : [];
}

/** Gives every text and number of what was sent, as people would compare them. */
function hojas(dato: unknown): string[] {
  if (dato && typeof dato === 'object') return Object.values(dato).flatMap(hojas);
  if (typeof dato === 'string' && /^[[{]/.test(dato)) return hojas(JSON.parse(dato));
  return [llano(String(dato ?? ''))];
}

const llano = (texto: string) =>
  texto
    .replace(/\.0+$/, '')
    .toLowerCase()
    .replace(/[^\p{L}\d]/gu, '');

const TECLAS_DE_MAS = 'x7';

type Escrito = Record<string, string>;

/** What stood in a form's fields, by their labels, when something happened. */
interface Momentos {
  /** In which of them something was typed before it was sent. */
  tecleados: string[];
  alEnviar: Escrito;
  /** After more was typed. */
  luego: Escrito;
  antesDeLaRespuesta: Escrito;
  alFinal: Escrito;
}

/** Finds what got to the school, or stands in the form in the end, otherwise than it was meant. */
function comparar({ tecleados, alEnviar, luego, antesDeLaRespuesta, alFinal }: Momentos, cambios: PeticionRecibida[]) {
  const enviado = cambios.flatMap(({ cuerpo }) => hojas(cuerpo));
  const llego = (valor: string) => enviado.some((uno) => uno.includes(llano(valor)));
  return Object.entries(alEnviar).flatMap(([campo, valor]) => {
    const [despues = valor, queda] = [luego[campo], antesDeLaRespuesta[campo]];
    if (llano(despues) !== llano(valor) && llano(despues) && enviado.includes(llano(despues)))
      return `${campo}: "${valor}" stood there when it was sent, and "${despues}" is saved`;
    if (cambios.length && tecleados.includes(campo) && !llego(valor)) return `${campo}: "${valor}" was not sent`;
    const seTecleo = despues && despues !== valor; // a search empties itself once somebody is chosen
    const sePerdio = seTecleo && queda === despues && alFinal[campo] !== despues;
    return sePerdio ? `${campo}: "${despues}" was typed meanwhile, and "${alFinal[campo]}" stands there` : [];
  });
}

/** Finds what a late answer has changed in the form that was opened meanwhile. What was sent may leave it, once saved. */
const cambiados = (antes: Escrito, ahora: Escrito | undefined, enviado: Escrito) =>
  Object.entries(antes)
    .filter(([campo, valor]) => ahora?.[campo] !== valor && (ahora?.[campo] || enviado[campo] !== valor))
    .slice(0, 1)
    .map(
      ([campo, valor]) => `the next one is open, and the late answer makes its ${campo} "${valor}" "${ahora?.[campo]}"`,
    );

interface Manos {
  enCalma: () => Promise<void>;
  /** Of a student whom forms may ask for. */
  numeroDeControl: string;
}

/** Fills the form in hand, sends it, and doesn't wait: types on, cancels, opens the next record. Gives what went wrong. */
export async function usarConPrisa(page: Page, linea: LineaLenta, { enCalma, numeroDeControl }: Manos) {
  const pulsar = async (lugar: keyof typeof LUGARES) => {
    const punto = await page.evaluate((cual) => mirada.dondeEsta(cual), lugar);
    if (punto) await page.mouse.click(punto.x, punto.y);
    return !!punto;
  };
  const leer = () => page.evaluate(() => mirada.loEscrito());
  const abrirOtro = async () => {
    linea.acelerar();
    if (!(await pulsar('otro'))) return undefined;
    const abierto = page.waitForFunction(() => mirada.dialogoAbierto(), undefined, { timeout: 400 });
    await abierto.catch(() => {}); // it opens nothing
    return page.evaluate(async () => {
      await mirada.dibujado();
      return mirada.loAbierto();
    });
  };

  const enDialogo = await page.evaluate(() => mirada.loAbierto());
  const tecleados = await llenar(page, numeroDeControl);
  const alEnviar = await leer();
  let [luego, antesDeLaRespuesta] = [alEnviar, alEnviar];
  let otro: Escrito | undefined;
  linea.frenar();
  await pulsar('guardar');
  for (let vez = 0; vez < 5; vez++) {
    if (!(await linea.retieneAlgo(enCalma))) {
      if (linea.cambios.length || !(await pulsar('respuesta'))) break;
      continue;
    }
    await page.keyboard.type(TECLAS_DE_MAS);
    if (await pulsar('texto')) await page.keyboard.type(TECLAS_DE_MAS);
    luego = { ...luego, ...(await leer()) };
    await pulsar('cancelar');
    await page.keyboard.press('Escape');
    antesDeLaRespuesta = await leer();
    if (enDialogo && !(await page.evaluate(() => mirada.loAbierto()))) {
      otro = await abrirOtro();
      break;
    }
    linea.soltarUna();
  }
  const haPedido = linea.haPedido;
  linea.soltar();
  await enCalma();

  const alFinal = otro ? luego : await leer();
  const faltas = comparar({ tecleados, alEnviar, luego, antesDeLaRespuesta, alFinal }, linea.cambios);
  if (otro) faltas.push(...cambiados(otro, await page.evaluate(() => mirada.loAbierto()), alEnviar));
  if (!haPedido)
    faltas.push(...(await page.evaluate(() => mirada.reclamos())).map((uno) => `it isn't sent, as ${uno}`));
  return faltas;
}
