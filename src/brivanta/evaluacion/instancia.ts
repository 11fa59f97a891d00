// The engine as other scripts know it: a module's exam, and each of its operations.
import { cuentaActual } from '../comun/datos/sesion';
import {
  _capturarEstadoInicialBoton,
  bloquearBotonCalificarModulo,
  desbloquearBotonCalificarModulo,
} from '../comun/examen/boton';
import { Examen, type OpcionesDeExamen } from '../comun/examen/examen';
import { claveDeExamen, claveDeIntento, guardarIntento, obtenerIntento } from '../comun/examen/intentos';
import { barajar, prepararExamen } from '../comun/examen/preguntas';
import {
  marcarSincronizadoServidor,
  mostrarErrorSincronizacion,
  registrarProgresoServidor,
  sincronizarProgresosPendientes,
} from '../comun/examen/respaldo';
import { renderizarResumenResultado } from '../comun/examen/resultado';
import { _lastRenderConfigs, renderizar } from '../comun/examen/vista';
import { idsDeExamen, MINIMO, REACTIVOS } from '../comun/modulos';
import { configurarAudioMasterclass } from './audio';
import { sincronizarSesionModulo } from './inicio-modulo';

/** Gives missing, empty and zero options their default. */
function conDefectos(opciones: Partial<OpcionesDeExamen>): OpcionesDeExamen {
  // Falsy values are dropped because the spread below would otherwise let an explicit undefined
  // replace a default. A minimoAprobatorio of 0 therefore becomes MINIMO.
  const dadas = Object.fromEntries(Object.entries(opciones).filter(([, valor]) => valor)) as Partial<OpcionesDeExamen>;
  // Text such as '3' becomes the number 3; a missing or non-numeric id becomes 1. The element ids
  // and the default title follow from this value.
  const moduloId = Number(dadas.moduloId) || 1;
  const { contenedor, resultado, boton } = idsDeExamen(moduloId);
  // Order matters: the given options override the defaults, and moduloId comes last so that the
  // converted number replaces whatever was passed in.
  return {
    tituloModulo: `Módulo ${moduloId}`,
    horasModulo: 10,
    bancoReactivos: [],
    numReactivos: REACTIVOS,
    minimoAprobatorio: MINIMO,
    containerId: contenedor,
    resultContainerId: resultado,
    btnCalificarId: boton,
    // Empty functions let both callbacks be called without checking whether they were given.
    onAprobado: () => undefined,
    onReprobado: () => undefined,
    ...dadas,
    moduloId,
  };
}

/**
 * Adds defaults and registration to Examen, and offers the separate functions as static members,
 * so scripts holding only this class reach the same implementations as the modules that import
 * them.
 */
export class BrivantaEvaluacionEngine extends Examen {
  /**
   * The same object that redibujar reads, not a copy: a configuration changed through either name
   * is seen by both.
   */
  static readonly _lastRenderConfigs = _lastRenderConfigs;
  static readonly shuffle = barajar;
  static readonly getActiveUserScope = cuentaActual;
  static readonly getStorageKey = claveDeIntento;
  static readonly getSessionExamKey = claveDeExamen;
  static readonly obtenerIntento = obtenerIntento;
  static readonly guardarIntento = guardarIntento;
  static readonly prepararExamen = prepararExamen;
  static readonly registrarProgresoServidor = registrarProgresoServidor;
  static readonly marcarSincronizadoServidor = marcarSincronizadoServidor;
  static readonly mostrarErrorSincronizacion = mostrarErrorSincronizacion;
  static readonly sincronizarProgresosPendientes = sincronizarProgresosPendientes;
  static readonly sincronizarSesionModulo = sincronizarSesionModulo;
  static readonly renderizar = renderizar;
  static readonly _capturarEstadoInicialBoton = _capturarEstadoInicialBoton;
  static readonly bloquearBotonCalificarModulo = bloquearBotonCalificarModulo;
  static readonly desbloquearBotonCalificarModulo = desbloquearBotonCalificarModulo;
  static readonly renderizarResumenResultado = renderizarResumenResultado;
  static readonly configurarAudioMasterclass = configurarAudioMasterclass;

  /**
   * Without arguments this builds the exam of module 1 with an empty question bank.
   */
  constructor(opciones: Partial<OpcionesDeExamen> = {}) {
    super(conDefectos(opciones));
  }

  /**
   * Registers the instance before drawing, which lets redibujar find it and call inicializar when
   * the account changes. An exam with propio set draws itself without replacing the registered
   * one.
   */
  override render(): void {
    if (!this.opciones.propio) window.__BrivantaEvaluacionEngineCurrent = this;
    super.render();
  }
}
