// The player of a module's audio lesson.
import { html, render } from 'lit-html';
import { dosCifras } from '../../runtime/formato/texto';
import { cambiarIcono, icono } from '../../runtime/icono';

/** Ids of the player's elements. A page may lack some of them. */
interface OpcionesDeAudio {
  audioId?: string;
  /** A range from 0 to 100. */
  scrubberId?: string;
  progressFillId?: string;
  currentTimeId?: string;
  durationId?: string;
  playIconId?: string;
  playBtnId?: string;
  speedBtnId?: string;
  statusBoxId?: string;
  speeds?: number[];
  fallbackDurationLabel?: string;
}

export type ControlDeAudio = ReturnType<typeof configurarAudioMasterclass>;

declare global {
  interface HTMLAudioElement {
    /** A player listens to this element already. */
    __tesmorAudioBound?: boolean;
  }
}

const VELOCIDADES = [1, 1.25, 1.5, 2];
/**
 * Compared with the element's networkState: no usable source was found.
 */
const SIN_FUENTE = 3;

/** Writes a length: "65:09" is an hour, five minutes and nine seconds. */
export function formatearTiempo(segundos: number): string {
  if (!Number.isFinite(segundos) || segundos < 0) return '00:00';
  return `${dosCifras(Math.floor(segundos / 60))}:${dosCifras(Math.floor(segundos % 60))}`;
}

/**
 * A whole speed keeps one decimal, so 2 reads 2.0x, while 1.25 reads 1.25x.
 */
const formatearVelocidad = (velocidad: number) => `${Number.isInteger(velocidad) ? velocidad.toFixed(1) : velocidad}x`;

const entre = (minimo: number, valor: number, maximo: number) => Math.min(maximo, Math.max(minimo, valor));

/**
 * Text that is no number counts as 0.
 */
const numeroDe = (valor: unknown) => Number(valor) || 0;

const porId = (id: string | undefined) => (id ? document.getElementById(id) : null);

/** Gives the audio's length in seconds, once it is known. */
const duracionDe = (audio: HTMLAudioElement) =>
  Number.isFinite(audio.duration) && audio.duration > 0 ? audio.duration : undefined;

/**
 * Builds the controls of one player around three shared values: the speed's index, whether play
 * was asked for, and a position that waits for the metadata. Elements are looked up by id at each
 * use, and those not on the page are skipped. Listeners are bound the first time init or a control
 * asks for the audio; from then on the element's events keep button, bar and times up to date.
 */
export function configurarAudioMasterclass(opciones: OpcionesDeAudio = {}) {
  const velocidades = Array.isArray(opciones.speeds) && opciones.speeds.length ? opciones.speeds : VELOCIDADES;
  const idDelAviso = opciones.statusBoxId ?? `${opciones.audioId}_status`;
  let cualVelocidad = 0;
  // Set by the first request to play. Until then a failed load only resets the button, so nobody
  // sees a notice about a lesson they did not start.
  let sePidio = false;
  /** Position in seconds to go to, once the audio has loaded enough. */
  let posicionPendiente: number | undefined;

  const elAudio = () => {
    const audio = porId(opciones.audioId);
    return audio instanceof HTMLAudioElement ? audio : undefined;
  };

  const escribir = (id: string | undefined, texto: string) => {
    const lugar = porId(id);
    if (lugar) lugar.textContent = texto;
  };

  function mostrarSiSuena(suena: boolean) {
    cambiarIcono(porId(opciones.playIconId), suena ? 'pause' : 'play_arrow');
    porId(opciones.playBtnId)?.setAttribute('aria-label', `${suena ? 'Pausar' : 'Reproducir'} masterclass de audio`);
  }

  function mostrarAvance(porcentaje: number) {
    const barra = porId(opciones.progressFillId);
    if (barra) barra.style.width = `${porcentaje}%`;
    const control = porId(opciones.scrubberId);
    if (control instanceof HTMLInputElement) control.value = String(porcentaje);
  }

  // Finds the notice box or makes one after the audio's siblings. The new box carries the id that
  // is looked up, so the next call finds it again. Without box and audio there is nothing to show
  // a notice in.
  function cajaDeAviso() {
    const caja = porId(idDelAviso);
    const padre = elAudio()?.parentElement;
    if (caja || !padre) return caja;
    const nueva = document.createElement('div');
    nueva.id = idDelAviso;
    nueva.className = 'audio-inline-status tesmor-notice is-warn hidden';
    nueva.role = 'status';
    nueva.ariaLive = 'polite';
    padre.append(nueva);
    return nueva;
  }

  function ocultarAviso() {
    const caja = cajaDeAviso();
    if (!caja) return;
    caja.classList.add('hidden');
    // lit-html keeps track of what it rendered in the box, so the box is emptied through render;
    // clearing the DOM by hand would upset the next notice.
    render(null, caja);
  }

  function avisarDelFallo() {
    mostrarSiSuena(false);
    const caja = cajaDeAviso();
    if (!caja) return;
    caja.classList.remove('hidden');
    render(
      html`<p>${icono('error')}<strong>Audio temporalmente no disponible:</strong> No fue posible reproducir el audio maestro en este momento (verifica tu conexión o intenta de nuevo). Todo el contenido evaluable del módulo está disponible íntegramente en las unidades escritas inferiores.</p>
      <button type="button" class="tesmor-btn audio-retry-btn" @click=${reintentar}>${icono('refresh')}Reintentar audio</button>`,
      caja,
    );
  }

  /** Loads the audio again. Position and speed, which that resets, are put back. */
  function recargar(audio: HTMLAudioElement) {
    // Read before load() puts the position back to 0. A position that is already waiting wins: on
    // a second retry before the metadata, currentTime would be 0 and the place would be lost.
    posicionPendiente ??= audio.currentTime || undefined;
    audio.load();
    audio.playbackRate = velocidades[cualVelocidad] ?? 1;
  }

  function alConocerse(audio: HTMLAudioElement) {
    const duracion = duracionDe(audio);
    if (duracion) escribir(opciones.durationId, formatearTiempo(duracion));
    // Held to the length, so a pending 900 in a lesson of 600 seconds becomes 600. It is cleared
    // afterwards, or a later load would jump there again.
    if (posicionPendiente !== undefined) audio.currentTime = Math.min(posicionPendiente, duracion ?? posicionPendiente);
    posicionPendiente = undefined;
  }

  function alAvanzar(audio: HTMLAudioElement) {
    const duracion = duracionDe(audio);
    if (!duracion) return;
    // At 150 of 600 seconds the bar stands at 25.
    mostrarAvance(entre(0, (audio.currentTime / duracion) * 100, 100));
    escribir(opciones.currentTimeId, formatearTiempo(audio.currentTime));
  }

  /** Gives the page's audio element, to which one player listens at most. */
  function escuchado() {
    const audio = elAudio();
    // The mark is on the element and not in this closure, so it also holds when
    // configurarAudioMasterclass is called again for the same element.
    if (!audio || audio.__tesmorAudioBound) return audio;
    audio.__tesmorAudioBound = true;
    audio.addEventListener('loadedmetadata', () => alConocerse(audio));
    audio.addEventListener('playing', () => {
      mostrarSiSuena(true);
      ocultarAviso();
    });
    audio.addEventListener('pause', () => mostrarSiSuena(false));
    audio.addEventListener('timeupdate', () => alAvanzar(audio));
    audio.addEventListener('ended', () => {
      mostrarSiSuena(false);
      mostrarAvance(0);
    });
    audio.addEventListener('error', () => {
      if (sePidio) avisarDelFallo();
      else mostrarSiSuena(false);
    });
    return audio;
  }

  async function reproducir(audio: HTMLAudioElement) {
    // Has to come before loading and playing, so that an error event raised by them shows the
    // notice.
    sePidio = true;
    // An element that has failed does not recover through play() alone; it must load again first.
    if (audio.error || audio.networkState === SIN_FUENTE) recargar(audio);
    try {
      await audio.play();
      // The audio may have been paused again by the time the promise is handled, so the element
      // itself is asked.
      mostrarSiSuena(!audio.paused);
      ocultarAviso();
    } catch (error) {
      // Pause was pressed before the sound had come, which is no fault.
      if (error instanceof DOMException && error.name === 'AbortError') return;
      console.warn('[EvaluacionEngine] El audio no se reprodujo:', error);
      avisarDelFallo();
    }
  }

  async function togglePlay() {
    const audio = escuchado();
    if (!audio) return;
    if (audio.paused) await reproducir(audio);
    else {
      audio.pause();
      mostrarSiSuena(false);
    }
  }

  async function reintentar() {
    const audio = escuchado();
    if (!audio) return;
    ocultarAviso();
    recargar(audio);
    await reproducir(audio);
  }

  // Without a length the percentage means no position, and the slider goes back to 0 instead of
  // staying where it was dragged.
  function buscarPorcentaje(audio: HTMLAudioElement, porcentaje: number) {
    const duracion = duracionDe(audio);
    if (duracion) audio.currentTime = (entre(0, porcentaje, 100) / 100) * duracion;
    else mostrarAvance(0);
  }

  // Turns the place of a press into a time: 50 pixels into a bar 200 wide is a quarter, or 150 of
  // 600 seconds. Before the length is known, the press works like the play button. A bar without
  // width is ignored, as it would divide by zero.
  function buscarToque(audio: HTMLAudioElement, { currentTarget, clientX }: MouseEvent) {
    if (!(currentTarget instanceof Element)) return;
    const { left, width } = currentTarget.getBoundingClientRect();
    const duracion = duracionDe(audio);
    if (!duracion) togglePlay();
    else if (width) audio.currentTime = entre(0, (clientX - left) / width, 1) * duracion;
  }

  return {
    init() {
      const audio = escuchado();
      // Before the metadata duration is NaN, which is falsy, so the label fills in until the real
      // length replaces it.
      if (opciones.fallbackDurationLabel && !audio?.duration)
        escribir(opciones.durationId, opciones.fallbackDurationLabel);
      // The metadata may have come before the listeners were bound. That event does not repeat, so
      // its work is done here.
      if (audio && audio.readyState >= audio.HAVE_METADATA) alConocerse(audio);
    },
    togglePlay,
    reintentar,
    /** Goes to a percentage, or to where somebody pressed the bar. */
    scrub(lugar: number | string | MouseEvent) {
      const audio = escuchado();
      if (!audio) return;
      // An event is an object; a slider's value comes as text or number.
      if (typeof lugar === 'object') buscarToque(audio, lugar);
      else buscarPorcentaje(audio, numeroDe(lugar));
    },
    cambiarVelocidad() {
      const audio = escuchado();
      // Wraps round: with four speeds, index 3 is followed by 0. The index is kept so that
      // recargar can set the same speed again.
      cualVelocidad = (cualVelocidad + 1) % velocidades.length;
      const velocidad = velocidades[cualVelocidad] ?? 1;
      if (audio) audio.playbackRate = velocidad;
      escribir(opciones.speedBtnId, formatearVelocidad(velocidad));
    },
    /** Plays from a chapter's beginning, in seconds. */
    async saltarCapitulo(segundos: number | string) {
      const audio = escuchado();
      if (!audio) return;
      const lugar = Math.max(0, numeroDe(segundos));
      const duracion = duracionDe(audio);
      // With a known length the jump is immediate, at most to the end. Otherwise the position
      // waits for alConocerse, and the play below sets the loading going.
      if (duracion) audio.currentTime = Math.min(lugar, duracion);
      else posicionPendiente = lugar;
      // A lesson that is already playing only jumps.
      if (audio.paused) await reproducir(audio);
    },
  };
}
