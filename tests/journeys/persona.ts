import type { Browser, BrowserContext, BrowserContextOptions, Page } from '@playwright/test';
import { estadoDelNavegador } from '../../local-server/acceso/navegador';
import type { ServidorLocal } from '../../local-server/arranque';
import type { Portal } from '../../local-server/modelo/tipos';
import { GALLETA_VELMAR } from '../../local-server/rutas/velmar/ruta';
import { CON_MARCAS, DEMOSTRACION } from '../../local-server/tienda/velmar/demostracion';
import { RECORRIDOS } from '../../src/assistant/tour/recorridos';
import { CLAVE, CLAVES_DE_PERSONA, claveDeRecorrido } from '../../src/runtime/sesion/claves';
import { SPARE_KEY } from '../../src/velmar-app/data/records';
import { TOKEN_KEY } from '../../src/velmar-app/data/token';
import { ponerCamara } from './comun/camara-de-firefox';
import { avisarDeLaRed, borrarBases, escribirComoPersona, FIREFOX, sinImpresora } from './comun/firefox';
import { esperarIntercepcion } from './comun/intercepcion';

/** Cookies and stored keys of a browser in which somebody has signed in. */
export type Sesion = ReturnType<typeof estadoDe>['storageState'];

export interface OpcionesPersona extends Omit<BrowserContextOptions, 'storageState'> {
  /** A school other than `orvic318`. */
  escuela?: string;
  storageState?: Sesion;
  /** Minutes by which this device's clock is fast. */
  adelanto?: number;
}

type Llamada = (...datos: unknown[]) => unknown;

/** Reports what timers throw: the journeys' clock swallows it. On a page that is being left they do nothing more. */
function delatarErrores() {
  const vigilar =
    (llamada: Llamada): Llamada =>
    (...datos) => {
      if ('abandonada' in window) return undefined;
      try {
        return llamada(...datos);
      } catch (error) {
        reportError(error);
      }
    };
  for (const nombre of ['setTimeout', 'setInterval', 'requestAnimationFrame'] as const) {
    const programar = window[nombre] as Llamada;
    const conVigilancia = (llamada: Llamada, ...resto: unknown[]) => programar(vigilar(llamada), ...resto);
    Object.assign(window, { [nombre]: conVigilancia });
  }
}

/** Takes away what the oldest supported browsers lack. The compiler refuses the language's part of it, but in packages. */
function envejecer() {
  for (const [objeto, nombres] of [
    [URL, ['canParse', 'parse']],
    [AbortSignal, ['any']],
    [Array.prototype, ['toSorted', 'toReversed', 'toSpliced', 'with']],
    [Object, ['groupBy']],
    [Promise, ['withResolvers']],
  ] as const)
    for (const nombre of nombres) Reflect.deleteProperty(objeto, nombre);
}

/** Hides the scroll bars of windows as small as a phone: there they lie over the page, and let the finger through. */
function sinBarrasEnTelefonos() {
  const hoja = new CSSStyleSheet();
  hoja.replaceSync('@media (width < 768px), (height < 480px) { * { scrollbar-width: none } }');
  document.adoptedStyleSheets.push(hoja);
}

/** Sets a browser to the server's clock, or so many minutes before it, and its shell, if it gets one, to the server's address. */
export async function prepararNavegador(
  context: BrowserContext,
  { reloj, origenCentral, origenVelmar }: ServidorLocal,
  adelanto = 0,
) {
  context.on('page', esperarIntercepcion);
  await context.clock.install({ time: reloj.ahora().getTime() + adelanto * 60_000 });
  await context.addInitScript(delatarErrores);
  await context.addInitScript(sinBarrasEnTelefonos);
  if (FIREFOX)
    await Promise.all(
      [avisarDeLaRed, escribirComoPersona, ponerCamara, sinImpresora].map((ajustar) => ajustar(context)),
    );
  else await context.addInitScript(envejecer); // Firefox's own PDF viewer needs what that takes away
  await context.addInitScript(
    (ajustes) => {
      globalThis.__TESMOR_AJUSTES__ = ajustes;
    },
    { origenCentral, origenVelmar },
  );
}

/** Keys that say that the tours have been seen. */
const VISTOS = [
  ...[CLAVE.recorridoAlumno, CLAVE.recorridoTutor].map((name) => ({ name, value: 'true' })),
  ...RECORRIDOS.map(({ id }) => ({ name: claveDeRecorrido(id), value: 'completed' })),
];

/** Signs in to the companion app at the students' host. Its accounts are its own, the same for every school. */
function estadoDeVelmar({ velmar, url }: ServidorLocal, escuela: string) {
  const persona = velmar.conCorreo(escuela === 'marcas' ? CON_MARCAS.email : DEMOSTRACION.email);
  if (!persona) throw new Error('Velmar has no demo account');
  const value = velmar.abrir(persona);
  const { origin, hostname: domain } = new URL(url('alumno', '/', escuela));
  const galleta = { domain, path: '/', expires: -1, httpOnly: true, secure: false, sameSite: 'Lax' as const };
  return {
    portal: 'alumno' as const,
    storageState: {
      cookies: [{ name: GALLETA_VELMAR, value, ...galleta }],
      origins: [
        {
          origin,
          localStorage: [
            { name: TOKEN_KEY, value },
            { name: SPARE_KEY, value: JSON.stringify({ cachedUser: persona.perfil }) },
          ],
        },
      ],
    },
  };
}

/** Gives the browser state that a sign-in of this account leaves. */
export function estadoDe(servidor: ServidorLocal, usuario: string, escuela: string) {
  if (usuario === 'velmar') return estadoDeVelmar(servidor, escuela);
  const { tienda, cuenta } = servidor.escuelas.cuenta(usuario, escuela);
  const { almacen, galletas } = estadoDelNavegador(servidor, tienda, cuenta);
  const origin = new URL(servidor.url(cuenta.portal, '/', escuela)).origin;
  const comun = { domain: new URL(origin).hostname, path: '/', expires: -1, httpOnly: false, secure: false };
  return {
    portal: cuenta.portal,
    storageState: {
      cookies: galletas.map((galleta) => ({ ...galleta, ...comun, sameSite: 'Lax' as const })),
      origins: [{ origin, localStorage: [...almacen, ...VISTOS] }],
    },
  };
}

/**
 * Has the next page of this origin find these keys in its store, and nothing else. Given to the runner, they would cost
 * a second page each time.
 */
async function llenarAlmacen(page: Page, origen: string, claves: Sesion['origins'][number]['localStorage']) {
  const llenado = await page.context().addInitScript(
    (guardado) => {
      if (location.origin !== guardado.origen) return;
      for (const almacen of [localStorage, sessionStorage]) almacen.clear();
      for (const { name, value } of guardado.claves) localStorage.setItem(name, value);
    },
    { origen, claves },
  );
  const alAbrir = () => {
    if (new URL(page.url()).origin !== origen) return;
    page.off('domcontentloaded', alAbrir);
    llenado.dispose().catch(() => {}); // the browser may be closed by now
  };
  page.on('domcontentloaded', alAbrir);
}

async function ponerSesion(page: Page, { cookies, origins }: Sesion) {
  await page.context().addCookies(cookies);
  for (const { origin, localStorage } of origins) await llenarAlmacen(page, origin, localStorage);
}

/** Opens a browser for one more person, at the host of that portal. */
export async function abrirNavegador(
  browser: Browser,
  servidor: ServidorLocal,
  portal: Portal,
  { escuela, storageState, adelanto, ...opciones }: OpcionesPersona,
): Promise<Page> {
  const baseURL = servidor.url(portal, '/', escuela);
  const context = await browser.newContext({ baseURL, ...opciones });
  await prepararNavegador(context, servidor, adelanto);
  const page = await context.newPage();
  if (storageState) await ponerSesion(page, storageState);
  else await llenarAlmacen(page, new URL(baseURL).origin, VISTOS);
  return page;
}

/** Empties the page. One that is on its way to another may show that for a moment, but opens nothing more. */
async function vaciar(page: Page): Promise<void> {
  if (page.url() === 'about:blank') return;
  await page.evaluate(() => Object.assign(window, { abandonada: true })).catch(() => page.waitForLoadState());
  await page.goto('about:blank').catch(() => vaciar(page));
}

async function vaciarOrigen(page: Page, origin: string) {
  if (FIREFOX) {
    await page.goto(`${origin}/nada`);
    await page.evaluate(borrarBases);
    return vaciar(page);
  }
  const navegador = await page.context().newCDPSession(page);
  await navegador.send('Storage.clearDataForOrigin', { origin, storageTypes: 'indexeddb,cache_storage' });
  await navegador.detach();
}

/** Makes the browser as good as new in a fifth of the time: of the host that it showed, it keeps this session alone. */
export async function estrenar(page: Page, sesion?: Sesion, { origin } = new URL(page.url())) {
  await vaciar(page);
  await vaciarOrigen(page, origin);
  await page.context().clearCookies();
  await ponerSesion(page, sesion ?? { cookies: [], origins: [{ origin, localStorage: [] }] });
}

/** Leaves the browser to the next journey. A page that went on would call the server of that one. */
export async function dejarNavegador(page: Page) {
  const [, ...otras] = page.context().pages();
  await Promise.all(otras.map((una) => una.close()));
  await vaciar(page);
}

/** Opens a browser that another journey has left, for somebody at the same host. */
export async function retomarNavegador(page: Page, servidor: ServidorLocal, baseURL: string, sesion?: Sesion) {
  const url = new URL(baseURL);
  await page.context().clock.install({ time: servidor.reloj.ahora() });
  await estrenar(page, sesion ?? { cookies: [], origins: [{ origin: url.origin, localStorage: VISTOS }] }, url);
}

/** Ends the session on the server; the browser does not know yet. */
export async function terminarEnServidor(page: Page, { sesiones, velmar }: ServidorLocal) {
  for (const { name, value } of await page.context().cookies()) {
    if (name === GALLETA_VELMAR) velmar.cerrar(value);
    const contenido = sesiones.leer(value);
    if (contenido) sesiones.cerrar(contenido.sesion);
  }
}

/** Fills in the sign-in form that the page shows, and sends it. */
export async function entrar(page: Page, quien: string, contrasena: string) {
  await page.getByRole('textbox', { name: /correo/i }).fill(quien);
  await page.getByLabel('Contraseña', { exact: true }).fill(contrasena);
  await page.getByRole('button', { name: /^(Iniciar sesión|Entrar a mis clases)$/ }).click();
}

/** Reads all that this browser keeps, in the phone app also what the phone does. */
export const loQueGuarda = (page: Page): Promise<string> =>
  page.evaluate(async () => {
    const terminar = <T>(peticion: IDBRequest<T>) =>
      new Promise<T>((listo, falla) => {
        peticion.onsuccess = () => listo(peticion.result);
        peticion.onerror = () => falla(peticion.error);
      });
    const guardado: unknown[] = [{ ...localStorage }, { ...sessionStorage }, document.cookie];
    for (const { name = '' } of await indexedDB.databases()) {
      const base = await terminar(indexedDB.open(name));
      for (const almacen of base.objectStoreNames)
        guardado.push(await terminar(base.transaction(almacen).objectStore(almacen).getAll()));
      base.close();
    }
    return JSON.stringify(guardado);
  });

/** Signs somebody else in on the same phone, which goes on knowing what the school's clock shows. */
export async function cambiarDePersona(page: Page, escuela: ServidorLocal, usuario: string) {
  const { cookies, origins } = estadoDe(escuela, usuario, 'orvic318').storageState;
  await page.context().addCookies(cookies);
  await page.evaluate(
    ({ anteriores, claves, cambio }) => {
      localStorage.setItem(cambio, String(Date.now()));
      const copias = Object.keys(localStorage).filter((clave) => localStorage[clave].startsWith('{"guardada":'));
      for (const clave of [...anteriores, ...copias]) localStorage.removeItem(clave);
      for (const { name, value } of claves) localStorage.setItem(name, value);
    },
    {
      anteriores: CLAVES_DE_PERSONA,
      claves: origins[0]?.localStorage.filter(({ name }) => name !== CLAVE.reloj) ?? [],
      cambio: CLAVE.cambioDePersona,
    },
  );
}

/** Puts another app or tab in front of the page, or takes it away. */
export const ocultar = (page: Page, oculta: boolean) =>
  page.evaluate((hidden) => {
    Object.defineProperty(document, 'hidden', { configurable: true, value: hidden });
    Object.defineProperty(document, 'visibilityState', { configurable: true, value: hidden ? 'hidden' : 'visible' });
    document.dispatchEvent(new Event('visibilitychange'));
  }, oculta);
