import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import type { PeticionRecibida } from '../../local-server/pruebas';
import type { ParaUsar } from './comun/a-mano';
import { DEL_MARCO } from './comun/contratiempos';
import { FIREFOX } from './comun/firefox';
import { PAGINAS, quienAbre } from './comun/paginas';
import { acompanar, recorrer } from './comun/recorrido';
import { exigirNinguna, test } from './journey';

// Hands that press with the mouse, and then a key: the arrow or the space bar to read on, or what they have to write.
// What opens a dialog they press twice.

/** Requests that change nothing, or that a page sends by itself. */
const SIN_EFECTO = /buscar|qr\/generar|velmar\/(buzon\/evaluar|sesiones)/;

/** Names the records that a request is about. */
const registrosDe = ({ camino, cuerpo }: PeticionRecibida): string[] => [
  ...(camino.match(/(?<=\/)[A-Z]?\d+/g) ?? []),
  ...Array.from(JSON.stringify(cuerpo ?? '').matchAll(/"(?:id|control)\w*":\W*(\w+)/gi), ([, id = '']) => id),
];

/** What the school is asked to change. */
class Cambios {
  readonly #queridos: PeticionRecibida[] = [];
  #vistas = 0;

  constructor(private readonly escuela: ServidorLocal) {}

  #nuevos() {
    const nuevas = this.escuela.peticiones.slice(this.#vistas);
    this.#vistas += nuevas.length;
    return nuevas.filter(
      ({ metodo, camino }) => metodo !== 'GET' && !DEL_MARCO.test(camino) && !SIN_EFECTO.test(camino),
    );
  }

  /** Takes what was asked since the last look as meant. */
  querer() {
    this.#queridos.push(...this.#nuevos());
  }

  /** Gives what was asked since then, but for what concerns a record that somebody has changed on purpose. */
  noQueridos(): string[] {
    const esDeLoMismo = (una: PeticionRecibida) => {
      const suyos = registrosDe(una);
      return this.#queridos.some((otra) =>
        suyos.length ? suyos.every((uno) => registrosDe(otra).includes(uno)) : otra.camino === una.camino,
      );
    };
    const nuevos = this.#nuevos().filter((una) => !esDeLoMismo(una));
    return nuevos.map(({ metodo, camino, cuerpo }) => `${metodo} ${camino} ${JSON.stringify(cuerpo)}`);
  }
}

const llano = (texto = '') => texto.toLowerCase().replace(/[^\p{L}\d]/gu, '');

interface Manos {
  page: Page;
  enCalma: () => Promise<void>;
  cambios: Cambios;
  /** Lists and fields that were used. */
  usados: string[];
}

const loQueHay = (page: Page) => page.evaluate(() => mirada.loQueHay());

/** Gives what the page says, or nothing where a key has led to another one. */
const siSigueAhi = <Dato>(dicho: Promise<Dato>) =>
  dicho.catch((error) => {
    if (!/navigation/.test(error)) throw error;
    return undefined;
  });

/** Types into a field that the page has filled, each time after a press of the mouse. Gives what went wrong. */
async function teclear(page: Page, { nombre, valor, textos, x, y }: ParaUsar): Promise<string[]> {
  for (const texto of textos) {
    await page.mouse.click(x, y);
    if (!(await loQueHay(page)).enElCampo) return []; // the page has moved
    await page.keyboard.type(texto);
  }
  const [texto, { valor: queda }] = [textos.at(-1), await loQueHay(page)];
  return llano(queda) === llano(texto)
    ? []
    : [`${nombre}: "${texto}" is typed over "${valor}", and "${queda}" stands there`];
}

/** Uses a list with the mouse, chooses nothing else, and presses the arrow to read on. Gives what went wrong. */
async function leerConLaFlecha({ page, enCalma, cambios }: Manos, { nombre, valor, seAbre, x, y }: ParaUsar) {
  cambios.querer();
  await page.mouse.click(x, y);
  const antes = await loQueHay(page);
  if (!antes.enElCampo) return [];
  if (seAbre && !FIREFOX) await page.keyboard.press('Escape'); // there the runner's keys go past an open list to the page
  await page.keyboard.press('ArrowDown');
  await enCalma();
  const luego = await siSigueAhi(loQueHay(page));
  const hace = [
    ...(luego?.valor === valor ? [] : [`chooses "${luego?.valor ?? 'another page'}" instead of "${valor}"`]),
    ...(luego && luego.dialogo !== antes.dialogo ? [`opens "${luego.dialogo}"`] : []),
    ...cambios.noQueridos(),
  ];
  return hace.length ? [`${nombre}: after a press of the mouse the arrow ${hace.join(', ')}`] : [];
}

/** Uses the lists in view, and what the page suggests. Gives what went wrong. */
async function usarCampos(manos: Manos): Promise<string[]> {
  const { page, usados } = manos;
  const faltas: string[] = [];
  for (;;) {
    const campo = await page.evaluate((ya) => mirada.irAUsar(ya), usados);
    if (!campo) return faltas;
    usados.push(campo.llave);
    faltas.push(...(campo.textos.length ? await teclear(page, campo) : await leerConLaFlecha(manos, campo)));
  }
}

/** Goes on with a key after a press of the mouse. Gives what went wrong. */
async function seguirConTeclas({ page, enCalma, cambios, usados }: Manos, pulsado: string): Promise<string[]> {
  cambios.querer();
  const foco = await page.evaluate(() => mirada.enfocado());
  if (foco?.campo) {
    const { llave, nombre, valor = '', teclas, sigue } = foco.campo;
    usados.push(llave);
    await page.keyboard.type(teclas);
    const { valor: queda } = await loQueHay(page);
    if (llano(queda) === llano(teclas) || (sigue && queda === valor + teclas)) return [];
    return [`${nombre}: after "${pulsado}" "${teclas}" is typed over "${valor}", and "${queda}" stands there`];
  }
  if (!foco || foco.esElPulsado || foco.enDialogo) return [];
  await page.keyboard.press('Space');
  await enCalma();
  const pregunta = await page.evaluate(() => mirada.enfocado());
  if (pregunta?.enDialogo && !pregunta.campo) {
    await page.keyboard.press('Space');
    await enCalma();
  }
  return cambios.noQueridos().map((uno) => `${foco.nombre}: after "${pulsado}" the space bar presses it: ${uno}`);
}

/** Presses once more where something has opened, as many people do. Gives what went wrong. */
async function pulsarOtraVez({ page, enCalma }: Manos, pulsado: string): Promise<string[]> {
  if (FIREFOX) return []; // there the runner can't say that a press is the second one
  const seAbrio = await page.evaluate(() => (mirada.ocupados().length ? undefined : mirada.loQueSeAbrio()));
  if (!seAbrio) return []; // what only says that the page is at work goes by itself
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  await enCalma();
  const queda = await page.evaluate(() => mirada.loQueSeAbrio());
  return queda === seAbrio ? [] : [`${pulsado}: pressed twice, it leads to "${queda}" instead of "${seAbrio}"`];
}

for (const { ruta, cuenta } of PAGINAS.filter((una) => una.cuenta || una.conFormularios))
  test(`${ruta}: keys that follow a press of the mouse change nothing else, and what is typed stands there`, async ({
    retomarPortal,
    escuela,
  }) => {
    const [portal, persona] = quienAbre(escuela, cuenta, 'orvic318');
    const page = await retomarPortal(portal, { ...persona, viewport: { width: 1366, height: 650 } });
    const enCalma = await acompanar(page);
    const manos = { page, enCalma, cambios: new Cambios(escuela), usados: [] };
    const faltas: string[] = [];
    await recorrer(page, {
      escuela,
      ruta,
      enCalma,
      escribiendo: true,
      async alMirar() {
        faltas.push(...(await usarCampos(manos)));
        await page.evaluate(() => mirada.errarTelefonos());
      },
      async alPulsar(control) {
        const esLista = control.includes(' select '); // chosen by the runner, not by the mouse
        if (esLista) return;
        for (const seguir of [pulsarOtraVez, seguirConTeclas])
          faltas.push(...((await siSigueAhi(seguir(manos, control.trim()))) ?? []));
      },
    });
    exigirNinguna(faltas.map((falta) => `${ruta}: ${falta}`));
  });
