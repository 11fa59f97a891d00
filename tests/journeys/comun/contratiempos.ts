import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../../local-server/arranque';
import type { Falla, PeticionRecibida } from '../../../local-server/pruebas';
import { CLAVE } from '../../../src/runtime/sesion/claves';
import { estrenar, type Sesion } from '../persona';
import { recorrer } from './recorrido';

const negativa = (estado: number, message: string): Falla => ({ estado, cuerpo: { success: false, message } });

/** Bad answers of a weak line, a hotel's Wi-Fi or a server in trouble. */
const MALAS: Record<string, Falla> = {
  'nothing at all': { perder: 'peticion' },
  'a web page': { estado: 200, cuerpo: '<h1>Bienvenido a la red</h1>' },
  'a server in trouble': negativa(500, 'El servidor tuvo un problema. Inténtalo más tarde.'),
  'no permission': negativa(403, 'No tienes permiso para hacer esto.'),
  'too many requests': negativa(429, 'Espera un momento antes de intentarlo otra vez.'),
  'an expired session': negativa(401, 'Tu sesión expiró. Inicia sesión de nuevo.'),
};

/** Bad answers that only a sent change can get, or that mean something else for one. */
const AL_ENVIAR: Record<string, Falla> = {
  'nothing, though it was done': { perder: 'respuesta' },
  'data that cannot be right': negativa(422, 'Los datos no son válidos.'),
};

/** Slow answer, good in the end. */
const TARDA: Falla = { retraso: 500 };

/** Requests that the pages' frame can do without: nobody has to hear that they failed. */
export const DEL_MARCO =
  /unread-count|api\/user$|permissions\/my|events\/stream|auth-(profesor|tutor)\/verify|tutor\/alumnos|evaluar-inasistencias|chat\/history|velmar\/(dashboard|recordatorios\/leer)/;
/** Velmar's requests that the device answers itself, or sends again later. */
const LO_SUPLE = /velmar\/(ia\/|buzon\/evaluar|sesiones)/;
/** Requests that one page alone can do without. */
const SIGUE_SIN: Record<string, RegExp> = {
  '/profesor/pantalla-qr.html': /profesor-clases\/activar/,
  // A notice that was read here counts as read, whenever the school hears of it.
  '/alumnos/notificaciones.html': /leida$|marcar-todas/,
  '/tutor/notificaciones.html': /read$|read-all/,
  // The header's figures come from the month.
  '/velmar/index.html?vista=perfil': /velmar\/tareas/,
};

/** Tells whether people on this page have to hear that the answer didn't come. */
const importa = ({ camino }: PeticionRecibida, ruta: string) =>
  !DEL_MARCO.test(camino) && !LO_SUPLE.test(camino) && !SIGUE_SIN[ruta]?.test(camino);

/** Words that say that something did not work, or where it is kept until it does. */
const ADMITE =
  /conexión|intermitencia|int[ée]nta|no (se )?(pud|fue posible|son válidos|responde)|error (al|de|del|ejecutando)|guardad[oa]s? (local|en)|pendiente|sesión|espera|permiso|podrás/i;
const DE_MAQUINA = /undefined|\bnull\b|\bNaN\b|\[object|Unexpected|Failed to|TypeError/;

const ENTRADA = /\/(index|login[\w-]*)\.html/;

/** Gives the page time to get over the bad answer, and tells what is still wrong then. It may lead to the sign-in. */
async function reponerse(page: Page, ruta: string, antes: string[], debeAdmitir: (ausentes: string[]) => boolean) {
  const faltan = (textos: string[], en: string[]) => textos.filter((uno) => !en.includes(uno));
  const mirar = async () => {
    const vista = await page
      .evaluate(() => ({ textos: mirada.textos(), avisos: mirada.avisos(), ocupados: mirada.ocupados() }))
      .catch(() => undefined);
    if (!page.url().includes(ruta) && ENTRADA.test(page.url())) return [];
    if (!vista) return ['it is on its way to another page'];
    const dicho = faltan(vista.textos, antes).join(' / ');
    const admite = ADMITE.test(dicho + vista.avisos); // a notice may have said the same before
    const seCalla = debeAdmitir(faltan(antes, vista.textos)) && !admite;
    return seCalla || DE_MAQUINA.test(dicho) || vista.ocupados.length ? [`it says "${dicho}"`, ...vista.ocupados] : [];
  };
  for (let vez = 0; vez < 50; vez++) {
    if (!(await mirar()).length) return [];
    await page.waitForTimeout(100);
  }
  return mirar();
}

interface Visita {
  escuela: ServidorLocal;
  ruta: string;
  sesion: Sesion | undefined;
  enCalma: () => Promise<void>;
}

/** Adds the phone's key to the session: in a phone other than the student's own the page has other things to say. */
async function conSuTelefono(page: Page, sesion?: Sesion): Promise<Sesion | undefined> {
  const value = await page.evaluate((clave) => localStorage.getItem(clave), CLAVE.dispositivo);
  const telefono = value ? [{ name: CLAVE.dispositivo, value }] : [];
  return (
    sesion && {
      ...sesion,
      origins: sesion.origins.map((uno) => ({ ...uno, localStorage: [...uno.localStorage, ...telefono] })),
    }
  );
}

/** Reads the page once it adds no more text: some pages look into the device's store before they ask. */
async function leerCompleta(page: Page): Promise<string[]> {
  const leer = () => page.evaluate(() => mirada.textos());
  let antes: string[];
  let textos = await leer();
  do {
    antes = textos;
    await page.waitForTimeout(100);
    textos = await leer();
  } while (textos.length !== antes.length);
  return textos;
}

/** Opens the page once with each bad answer. Gives those that it said nothing about. */
export async function abrirSinRespuesta(page: Page, { escuela, ruta, sesion, enCalma }: Visita): Promise<string[]> {
  let pidio = false;
  const abrir = async (mala?: Falla) => {
    escuela.estorbar((peticion) => {
      if (!importa(peticion, ruta)) return undefined;
      pidio = true;
      return mala;
    });
    await page.goto(ruta);
    await enCalma();
  };
  await abrir();
  const direccion = page.url();
  if (!pidio || !direccion.includes(ruta)) return []; // nothing to miss, or the address of another page
  const completa = await leerCompleta(page);
  const suya = await conSuTelefono(page, sesion);
  const faltas: string[] = [];
  for (const [nombre, mala] of Object.entries({ ...MALAS, 'a slow answer': TARDA })) {
    await estrenar(page, suya);
    await abrir(mala);
    const seQueda = page.url() === direccion;
    const mal = seQueda ? await reponerse(page, ruta, completa, (ausentes) => ausentes.length > 2) : [];
    if (mal.length) faltas.push(`opened with ${nombre}: ${mal}`);
  }
  return faltas;
}

/** Presses everything on the page, with one bad answer after the other. Gives the presses that failed in silence. */
export async function usarSinRespuesta(page: Page, { escuela, ruta, sesion, enCalma }: Visita): Promise<string[]> {
  const turnos = Object.entries({ ...MALAS, ...AL_ENVIAR });
  let turno = 0;
  let vaMal = false;
  let fallidas: string[] = [];
  escuela.estorbar((peticion) => {
    const [nombre, mala] = turnos[turno % turnos.length] ?? [];
    if (!vaMal || !importa(peticion, ruta)) return undefined;
    turno++;
    fallidas.push(`${peticion.metodo} ${peticion.camino}: ${nombre}`);
    return mala;
  });

  let antes: string[] = [];
  const faltas: string[] = [];
  await recorrer(page, {
    escuela,
    ruta,
    enCalma,
    escribiendo: true,
    async alAbrir() {
      vaMal = false;
      await estrenar(page, sesion);
    },
    async alMirar() {
      vaMal = true;
      fallidas = [];
      antes = await page.evaluate(() => {
        mirada.leerAvisos();
        return mirada.textos();
      });
    },
    siNoSePuede: (control) => faltas.push(`cannot be pressed: ${control}`),
    async alPulsar(control) {
      const quisoCambiar = fallidas.some((una) => !una.startsWith('GET'));
      const mal = fallidas.length ? await reponerse(page, ruta, antes, () => quisoCambiar) : [];
      const vaciados = quisoCambiar ? await page.evaluate(() => mirada.camposVaciados()) : [];
      if (mal.length || vaciados.length) faltas.push(`${control} [${fallidas}] ${mal} emptied: ${vaciados}`);
    },
  });
  return faltas;
}
