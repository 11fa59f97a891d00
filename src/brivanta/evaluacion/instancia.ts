// The exams of modules 3 to 5, and what the engine offers to every module's script.
import { html } from 'lit-html';
import type { Registro } from '../../runtime/registro';
import type { ReactivoDeBanco } from '../comun/banco';
import { guardarRespuestas, respuestasEnCurso } from '../comun/borrador';
import { anunciarResultado } from '../comun/caja-de-resultado';
import { cuentaActual, cuentaDe, type Participante, participanteActual } from '../comun/datos/sesion';
import { avisarSiYaSeUso, confirmarEnvio, type TextosDeEnvio } from '../comun/envio';
import { alCargarProgreso, seIdentifico } from '../comun/evento';
import { barajar, corregir, type Pregunta, prepararExamen, REACTIVOS } from '../comun/examen';
import {
  claveDeExamen,
  claveDeIntento,
  firmaDe,
  guardarIntento,
  type Intento,
  MINIMO,
  obtenerIntento,
  type Respuestas,
} from '../comun/intentos';
import { configurarAudioMasterclass } from './audio';
import {
  _capturarEstadoInicialBoton,
  abrirBoton,
  bloquearBoton,
  bloquearBotonCalificarModulo,
  botonDe,
  desbloquearBotonCalificarModulo,
} from './boton';
import { sincronizarSesionModulo } from './inicio-modulo';
import {
  marcarSincronizadoServidor,
  mostrarErrorSincronizacion,
  registrarProgresoServidor,
  sincronizarProgresosPendientes,
} from './respaldo';
import { renderizarResumenResultado } from './resultado';
import { _lastRenderConfigs, renderizar } from './vista';

interface Opciones {
  moduloId: number;
  tituloModulo: string;
  horasModulo: number;
  bancoReactivos: readonly ReactivoDeBanco[];
  numReactivos: number;
  /** Per cent. */
  minimoAprobatorio: number;
  containerId: string;
  resultContainerId: string;
  btnCalificarId: string;
  onAprobado: (intento: Intento) => unknown;
  onReprobado: (intento: Intento) => unknown;
  /** What follows once the server has a pass that it lacked when the page opened. */
  onRespaldado?: (respuesta: Registro) => void;
}

const POR_DEFECTO = { moduloId: 1, horasModulo: 10, numReactivos: REACTIVOS, minimoAprobatorio: MINIMO };

/** Missing, empty and zero options take their default. */
function conDefectos(opciones: Partial<Opciones>): Opciones {
  const dadas = Object.fromEntries(Object.entries(opciones).filter(([, valor]) => valor)) as Partial<Opciones>;
  const moduloId = Number(dadas.moduloId) || POR_DEFECTO.moduloId;
  return {
    ...POR_DEFECTO,
    tituloModulo: `Módulo ${moduloId}`,
    bancoReactivos: [],
    containerId: `examM${moduloId}Container`,
    resultContainerId: `examM${moduloId}ResultBox`,
    btnCalificarId: `btnCalificarM${moduloId}`,
    onAprobado: () => undefined,
    onReprobado: () => undefined,
    ...dadas,
    moduloId,
  };
}

const textosDe = ({ tituloModulo, horasModulo, minimoAprobatorio }: Opciones): TextosDeEnvio => ({
  yaUsado: (fecha, score) => [
    `Ya has consumido tu único intento oficial para este módulo el ${fecha}.`,
    `Tu calificación registrada fue de ${score}%.`,
  ],
  faltanRespuestas: 'Por favor responde todas las preguntas del examen antes de enviar tu evaluación oficial.',
  titulo: `Protocolo de evaluación oficial TESMOR (${tituloModulo})`,
  condiciones: [
    'Estás a punto de enviar tu evaluación final de acreditación:',
    '• Cuentas con 1 solo intento oficial.',
    '• Tus respuestas quedarán bloqueadas de forma inmutable.',
    `• Se requiere un mínimo de ${minimoAprobatorio}% para acreditar las ${horasModulo} horas.`,
  ],
});

export class BrivantaEvaluacionEngine {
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

  readonly opciones: Opciones;
  readonly moduloId: number;
  respuestas: Respuestas = {};
  preguntasActivas: Pregunta[] = [];
  /** Whose exam this is, whoever signs in meanwhile. */
  participante: Participante = {};
  _syncListenerBound = false;
  _lastSyncSignature = '';

  constructor(opciones: Partial<Opciones> = {}) {
    this.opciones = conDefectos(opciones);
    this.moduloId = this.opciones.moduloId;
  }

  get cuenta(): string {
    return cuentaDe(this.participante);
  }

  _calcularFirmaEstado(): string {
    return `${cuentaActual()}|${firmaDe(obtenerIntento(this.moduloId))}`;
  }

  _vincularEventoSincronizacion(): void {
    if (this._syncListenerBound) return;
    this._syncListenerBound = true;
    alCargarProgreso((detalle) => {
      if (!document.getElementById(this.opciones.containerId)) return;
      const boton = botonDe(this.opciones.btnCalificarId);
      const desfasado = boton !== null && boton.disabled !== (obtenerIntento(this.moduloId) !== null);
      if (detalle.switchedBetweenAccounts || desfasado || this._calcularFirmaEstado() !== this._lastSyncSignature)
        this.inicializar(seIdentifico(detalle));
    });
  }

  /** Draws the exam of whoever is signed in. What they have answered stands; what was answered before anybody was known, on request. */
  inicializar(preservarRespuestasEnCurso = false): void {
    window.__BrivantaEvaluacionEngineCurrent = this;
    this._vincularEventoSincronizacion();
    const { bancoReactivos, numReactivos } = this.opciones;
    this.participante = participanteActual();
    this.preguntasActivas = prepararExamen(this.moduloId, bancoReactivos, numReactivos, this.cuenta);
    const intento = obtenerIntento(this.moduloId, this.cuenta);
    this.respuestas = intento
      ? { ...intento.respuestas }
      : respuestasEnCurso(this.moduloId, this.cuenta, this.preguntasActivas, preservarRespuestasEnCurso);
    this.actualizarBotonCalificar(intento !== null, intento?.aciertos);
    this.mostrarIntento();
    this._lastSyncSignature = this._calcularFirmaEstado();
    this.render();
  }

  /** Says how the stored attempt went. */
  mostrarIntento(): void {
    const { resultContainerId, tituloModulo, horasModulo, minimoAprobatorio, onRespaldado } = this.opciones;
    renderizarResumenResultado({
      resultBoxId: resultContainerId,
      intento: obtenerIntento(this.moduloId, this.cuenta),
      tituloModulo,
      horasModulo,
      minimoAprobatorio,
      cuenta: this.cuenta,
      alRespaldar: onRespaldado,
    });
  }

  seleccionarRespuesta(pregunta: number, opcion: number): void {
    if (obtenerIntento(this.moduloId, this.cuenta)) {
      this.inicializar(); // another tab has graded it
      return;
    }
    this.respuestas[pregunta] = opcion;
    guardarRespuestas(this.moduloId, this.cuenta, this.preguntasActivas, this.respuestas);
    this.render();
  }

  render(): void {
    window.__BrivantaEvaluacionEngineCurrent = this;
    renderizar({
      moduloId: this.moduloId,
      containerId: this.opciones.containerId,
      bancoReactivos: this.opciones.bancoReactivos,
      preguntas: this.preguntasActivas,
      respuestas: this.respuestas,
      cuenta: this.cuenta,
      onSelectRespuesta: (pregunta, opcion) => this.seleccionarRespuesta(pregunta, opcion),
    });
  }

  actualizarBotonCalificar(bloqueado: boolean, aciertos: number | null = 0): void {
    const { btnCalificarId, tituloModulo, horasModulo } = this.opciones;
    const boton = botonDe(btnCalificarId);
    if (!boton) return;
    if (bloqueado) bloquearBoton(boton, aciertos, this.preguntasActivas.length || REACTIVOS);
    else abrirBoton(boton, `Calificar y acreditar ${tituloModulo} (${horasModulo} horas)`);
  }

  #yaSeUso(): boolean {
    const usado = avisarSiYaSeUso(obtenerIntento(this.moduloId, this.cuenta), textosDe(this.opciones));
    if (usado) this.inicializar();
    return usado;
  }

  calificar(): void {
    const { preguntasActivas: preguntas, respuestas, participante, moduloId, cuenta } = this;
    if (this.#yaSeUso()) return;
    const textos = textosDe(this.opciones);
    if (!confirmarEnvio({ modulo: moduloId, preguntas, respuestas, participante, textos })) return;
    if (this.#yaSeUso()) return; // in another tab, while this one asked
    const correccion = corregir(preguntas, respuestas, this.opciones.minimoAprobatorio);
    const intento = guardarIntento(moduloId, correccion, cuenta);
    this.actualizarBotonCalificar(true, intento.aciertos);
    this.render();
    this._lastSyncSignature = this._calcularFirmaEstado();
    this.#decirResultado(intento);
    if (intento.aprobado) this.opciones.onAprobado(intento);
    else this.opciones.onReprobado(intento);
  }

  #decirResultado({ aprobado, aciertos, total, score, folio }: Intento): void {
    const { resultContainerId, tituloModulo, horasModulo, minimoAprobatorio } = this.opciones;
    const cuantos = `${aciertos}/${total}`;
    anunciarResultado(
      resultContainerId,
      aprobado
        ? {
            tono: 'is-ok',
            dibujo: 'check_circle',
            titulo: `Has acreditado el ${tituloModulo} con ${cuantos} aciertos (${score}%).`,
            texto: `Has alcanzado el estándar de certificación institucional. Guardando tu acreditación de ${horasModulo} horas en tu cuenta TESMOR...`,
          }
        : {
            tono: 'is-bad',
            dibujo: 'warning',
            titulo: `Puntaje final obtenido: ${cuantos} (${score}%).`,
            texto: html`Se requiere un mínimo de ${minimoAprobatorio}% para acreditar las ${horasModulo} horas. Tu intento oficial único ha quedado registrado con folio <code>${folio}</code>. Revisa las justificaciones técnicas en cada reactivo.`,
          },
    );
  }
}
