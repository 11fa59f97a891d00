// Brings a module's page in line with the participant's progress at the server.
import { html, nothing, render } from 'lit-html';
import { icono } from '../../runtime/icono';
import { leerGuardado } from '../comun/almacen';
import { estaAbierto, estaAcreditado, type Progreso, pedirProgreso } from '../comun/datos/progreso';
import { cuentaActual } from '../comun/datos/sesion';
import { anunciarSinProgreso, PROGRESO_CARGADO, type ProgresoCargado } from '../comun/evento';
import { bloquearBotonCalificarModulo, desbloquearBotonCalificarModulo } from '../comun/examen/boton';
import {
  claveDeExamen,
  claveDeIntento,
  guardarIntento,
  guardarPreguntas,
  obtenerIntento,
} from '../comun/examen/intentos';
import { prepararExamen } from '../comun/examen/preguntas';
import { sincronizarProgresosPendientes } from '../comun/examen/respaldo';
import { renderizarResumenResultado } from '../comun/examen/resultado';
import { _lastRenderConfigs, renderizar } from '../comun/examen/vista';
import { AULA, INICIO_DEL_CURSO, MODULOS, moduloNumero, REACTIVOS } from '../comun/modulos';

/**
 * Gives 3 for a path containing modulo3.html. Where nothing matches, as with modulo7.html,
 * Number(undefined) is NaN, which is falsy and makes sincronizarSesionModulo stop before any
 * request.
 */
const moduloDeLaPagina = () => Number(location.pathname.match(/modulo([1-5])\.html/i)?.[1]);

/** Says that the progress could not be loaded: the exam may have been passed on another device. */
function avisarSinProgreso(falta: boolean): void {
  // Comes before the element lookup, so it also runs on a page without avisoExamen. Further down,
  // passing false renders nothing, which takes away a notice left by an earlier failure.
  if (falta) anunciarSinProgreso();
  const lugar = document.getElementById('avisoExamen');
  if (!lugar) return;
  render(
    falta && !obtenerIntento(moduloDeLaPagina())
      ? html`<div class="tesmor-notice is-warn">${icono('cloud_off')}<p class="grow">No pudimos consultar tu avance. Si ya acreditaste este módulo en otro dispositivo, no necesitas presentar el examen otra vez.</p><button type="button" class="tesmor-btn" @click=${sincronizarSesionModulo}>Reintentar</button></div>`
      : nothing,
    lugar,
  );
}

/** Hands the exam that was drawn before anybody was known on to the participant's account. */
function heredarExamen(modulo: number, cuenta: string): void {
  const anonimo = leerGuardado(claveDeExamen(modulo, ''));
  // An exam already stored for the account wins over the anonymous one. Text that is not valid
  // JSON throws here, and sincronizarSesionModulo catches it.
  if (anonimo && !leerGuardado(claveDeExamen(modulo, cuenta))) guardarPreguntas(modulo, JSON.parse(anonimo), cuenta);
}

/** Notes modules that were passed on another device; a failed attempt gives way. Gives their numbers. */
function anotarAcreditados(progreso: Progreso): number[] {
  // Modules already stored as passed are left out, so a repeated synchronisation neither rewrites
  // their record nor causes another redraw.
  const nuevos = MODULOS.filter(({ numero }) => estaAcreditado(progreso, numero) && !obtenerIntento(numero)?.aprobado);
  return nuevos.map(({ numero }) => {
    guardarIntento(numero, {
      aprobado: true,
      sincronizadoServidor: true,
      folio: String(progreso.FolioCertificado || `TESMOR-SYNC-M${numero}`),
      fecha: String(progreso.FechaFinalizacion || progreso.FechaActualizacion || ''),
    });
    return numero;
  });
}

/**
 * A stored attempt locks the button. Without one, only a change of account unlocks it; otherwise
 * the button stays as it is.
 */
function ponerBoton(modulo: number, cambioDeCuenta: boolean): void {
  const intento = obtenerIntento(modulo);
  // Attempts noted by anotarAcreditados are saved without aciertos or total, so the total falls
  // back to REACTIVOS.
  if (intento) bloquearBotonCalificarModulo(modulo, intento.aciertos, intento.total || REACTIVOS);
  else if (cambioDeCuenta) {
    desbloquearBotonCalificarModulo(modulo);
    renderizarResumenResultado({ resultBoxId: moduloNumero(modulo).examen.resultado });
  }
}

/**
 * Prefers the engine instance that is current, provided it belongs to this module, and otherwise
 * reuses the last drawn configuration. A module with neither is left alone.
 */
function redibujar(modulo: number): void {
  const actual = window.__BrivantaEvaluacionEngineCurrent;
  if (actual?.moduloId === modulo) {
    actual.inicializar();
    return;
  }
  const configuracion = _lastRenderConfigs[modulo];
  if (!configuracion) return;
  const { bancoReactivos, preguntas } = configuracion;
  // The answers belong to the old questions, so they are emptied before new ones are drawn. The
  // number of questions is kept, with REACTIVOS standing in for zero.
  configuracion.respuestas = {};
  configuracion.preguntas = prepararExamen(modulo, bancoReactivos ?? [], preguntas.length || REACTIVOS);
  renderizar(configuracion);
}

async function seguirAlServidor(moduloId: number): Promise<void> {
  // Must be read before the request, because the account can be a different one afterwards; the
  // comparison below depends on both readings.
  const prevScope = cuentaActual();
  const avance = await pedirProgreso();
  if (avance === 'sinSesion') {
    location.href = INICIO_DEL_CURSO;
    return;
  }
  avisarSinProgreso(!avance);
  if (!avance) return;
  const { user } = avance;
  // Pending results go first, and what comes back decides whether the module is open and which
  // modules count as passed.
  const progreso = await sincronizarProgresosPendientes(avance.progreso);
  if (!estaAbierto(progreso, moduloId)) {
    location.href = AULA;
    return;
  }
  const newScope = cuentaActual();
  const scopeChanged = prevScope !== newScope;
  const switchedBetweenAccounts = scopeChanged && Boolean(prevScope && newScope);
  // True only if nobody was known before and an attempt was stored without an account. In that
  // case the exam is not handed on but redrawn once an account is known.
  const huboAnonimo = !prevScope && Boolean(leerGuardado(claveDeIntento(moduloId, '')));
  if (!prevScope && newScope && !huboAnonimo) heredarExamen(moduloId, newScope);
  // Has to precede ponerBoton, which reads the stored attempts: a module passed elsewhere then
  // locks its button in this same run.
  const acreditados = anotarAcreditados(progreso);
  // Going from no account to a known one without an anonymous attempt needs no redraw by itself,
  // so an exam in progress stays on the page.
  const requiereRerender = switchedBetweenAccounts || (scopeChanged && huboAnonimo) || acreditados.includes(moduloId);
  ponerBoton(moduloId, scopeChanged);
  if (requiereRerender) redibujar(moduloId);
  const detail: ProgresoCargado = {
    moduloId,
    user,
    progreso,
    prevScope,
    newScope,
    scopeChanged,
    switchedBetweenAccounts,
    requiereRerender,
  };
  // Sent last, so listeners find attempts, button and exam already updated. A redirect or a failed
  // request ends the function before this point.
  window.dispatchEvent(new CustomEvent(PROGRESO_CARGADO, { detail }));
}

/** Brings the page up to date when it opens, and on request. It leaves pages alone that are no module's. */
export async function sincronizarSesionModulo(): Promise<void> {
  const modulo = moduloDeLaPagina();
  if (!modulo) return;
  try {
    // The await keeps a rejected promise inside this try; returning the promise directly would
    // bypass the catch and its notice.
    await seguirAlServidor(modulo);
  } catch (error) {
    console.warn('[EvaluacionEngine] No se pudo sincronizar sesión del módulo:', error);
    avisarSinProgreso(true);
  }
}
