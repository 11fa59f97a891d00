import { html, render } from 'lit-html';
import { cargando } from '../avisos/carga';
import { type Enlace, fallo, remedio, salidaDe } from '../avisos/fallo';
import { mensajeDe } from '../controles';
import { type Copia, cuandoSeGuardo, guardarCopia, mostrarCopia } from '../copias';
import { enLaEscuela } from '../formato/en-la-escuela';
import { icono } from '../icono';
import { esperarTurno } from '../inicio/documento';
import { SinRespuesta } from '../peticiones/contestacion';
import { conservarFoco } from './foco';
import { dejarAsentarLista } from './mano';
import { anotarRenovacion } from './renovacion';

interface Carga {
  redibujar: () => void;
  recargar: () => Promise<void>;
}

interface Pregunta {
  /** Settles when the place shows this question's answer, or a newer one's. */
  fin?: Promise<void>;
}

interface DeLaCopia<Datos> {
  /** Tells which answers are worth keeping. */
  seGuarda?: (datos: Datos) => boolean;
  /** Texts for when nobody answers, in place of the common words: above the copy, and where there is none. */
  sinRed?: { conCopia?: string; sinCopia?: string };
}

/** Functions that draw each place again, and ask for it again. */
const cargas = new WeakMap<HTMLElement, Carga>();
/** The newest question for each place: answers to older ones no longer count. */
const ultimas = new WeakMap<HTMLElement, Pregunta>();

/** Draws anew what a place shows, without asking again: another page of the list is turned to, or a row ticked. */
export const redibujar = (lugar: HTMLElement): void => cargas.get(lugar)?.redibujar();

/**
 * Asks again for what a place shows, after something in it was saved. Its rows, the focus and the scroll stay where
 * they are until the answer is there, and the rows also when none comes.
 */
export const recargar = async (lugar: HTMLElement): Promise<void> => cargas.get(lugar)?.recargar();

function dibujarEn(lugar: HTMLElement, contenido: unknown): void {
  conservarFoco(lugar, () => render(contenido, lugar));
  window.TesmorEnforcePermissions?.();
}

/** Shows what needs no answer from the server. One that is still on its way to this place no longer counts. */
export function ponerEn(lugar: HTMLElement, contenido: unknown): void {
  const redibujar = () => dibujarEn(lugar, contenido);
  ultimas.set(lugar, {});
  cargas.set(lugar, { redibujar, recargar: async () => redibujar() });
  lugar.removeAttribute('aria-busy');
  redibujar();
}

const avisoDeCopia = ({ guardada }: Copia<unknown>, motivo: string, alReintentar: () => void, salida?: Enlace) => html`
  <div class="tesmor-notice is-mute flex-wrap" role=${salida ? 'alert' : 'status'}>
    ${icono('cloud_off')}
    <span class="grow basis-[min(80%,15rem)]">${motivo} Ves los datos del ${cuandoSeGuardo(enLaEscuela(guardada))}.</span>
    ${remedio(alReintentar, salida)}
  </div>`;

/** Questions that nobody has answered, until the network is back. */
const sinRespuesta = new Map<HTMLElement, Pregunta>();

function repetirTodas(): void {
  for (const [lugar, pregunta] of sinRespuesta)
    if (lugar.isConnected && ultimas.get(lugar) === pregunta) void recargar(lugar);
  sinRespuesta.clear();
}

/** Time in which a network that has just come may still cut what is asked over it. */
const SE_ASIENTA_MS = 3000;

function repetirConRed(): void {
  repetirTodas();
  setTimeout(repetirTodas, SE_ASIENTA_MS);
}

function esperarLaRed(lugar: HTMLElement, pregunta: Pregunta): void {
  sinRespuesta.set(lugar, pregunta);
  addEventListener('online', repetirConRed);
}

/** Tells whether an answer is missing because nobody gave one, also when a screen has put that in its own words. */
const nadieContesto = (error: unknown): boolean =>
  error instanceof SinRespuesta || (error instanceof Error && nadieContesto(error.cause));

/**
 * Fills a place of the page with what the server answers. Until then it has `data-filas` grey lines, which
 * `data-cargando` names; where no answer comes, the reason and a button that asks again. After several questions only
 * the last answer shows. With the key of a `copia` the last good answer is kept on the device: it shows at once, and
 * stays, with its date, when no new one comes. A key that only an answer tells is given as a function. What nobody has
 * answered is asked again once the network is back.
 */
export async function cargarEn<Datos>(
  lugar: HTMLElement,
  preguntar: () => Promise<Datos>,
  dibujar: (datos: Datos) => unknown,
  copia?: string | (() => string),
  deLaCopia: DeLaCopia<Datos> = {},
): Promise<void> {
  const { seGuarda = () => true, sinRed = {} } = deLaCopia;
  let mostrado: (() => unknown) | undefined;
  let hayAviso = false;
  const poner = (contenido: () => unknown, aviso: unknown = '') => {
    if (mostrado && hayAviso !== Boolean(aviso)) dejarAsentarLista(lugar); // it stands above the rows
    hayAviso = Boolean(aviso);
    const redibujar = () => dibujarEn(lugar, html`${aviso}${contenido()}`);
    cargas.set(lugar, { redibujar, recargar });
    redibujar();
  };
  const ponerDatos = (datos: Datos, aviso?: unknown) => {
    const contenido = () => dibujar(datos);
    poner(contenido, aviso);
    mostrado = contenido;
  };
  const clave = () => (typeof copia === 'function' ? copia() : copia);
  const ponerCopia = (motivo = '', salida?: Enlace): boolean =>
    mostrarCopia<Datos>(clave() ?? '', (guardada) =>
      ponerDatos(guardada.datos, motivo && avisoDeCopia(guardada, motivo, recargar, salida)),
    );
  const ponerFallo = (error: unknown) => {
    const motivo = mensajeDe(error, 'No se pudieron cargar los datos.');
    const salida = salidaDe(error);
    const { conCopia = motivo, sinCopia = motivo } = error instanceof SinRespuesta ? sinRed : {};
    if (ponerCopia(conCopia, salida)) return;
    if (mostrado) poner(mostrado, fallo(sinCopia, recargar, salida));
    else poner(() => fallo(sinCopia, () => cargarEn(lugar, preguntar, dibujar, copia, deLaCopia), salida));
  };
  function recibir(datos: Datos): void {
    ponerDatos(datos);
    const dondeSeGuarda = clave();
    if (dondeSeGuarda && seGuarda(datos)) guardarCopia(dondeSeGuarda, datos);
  }
  async function contestar(pregunta: Pregunta): Promise<void> {
    const esLaUltima = () => ultimas.get(lugar) === pregunta;
    lugar.setAttribute('aria-busy', String(mostrado !== undefined));
    try {
      const datos = await preguntar();
      await esperarTurno();
      if (esLaUltima()) recibir(datos);
    } catch (error) {
      console.warn(`[Tesmor] #${lugar.id} sin datos:`, error);
      if (esLaUltima()) {
        ponerFallo(error);
        if (nadieContesto(error)) esperarLaRed(lugar, pregunta);
      }
    }
    if (esLaUltima()) lugar.removeAttribute('aria-busy');
    else await ultimas.get(lugar)?.fin; // whoever waits for the list goes on when the newer answer is there
  }
  function recargar(): Promise<void> {
    const pregunta: Pregunta = {};
    ultimas.set(lugar, pregunta);
    pregunta.fin = contestar(pregunta);
    if (mostrado) anotarRenovacion(pregunta.fin);
    return pregunta.fin;
  }
  if (!ponerCopia()) poner(() => cargando(Number(lugar.dataset.filas ?? 5), lugar.dataset.cargando));
  await recargar();
}
