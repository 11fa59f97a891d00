// A module's exam on its page: drawn, answered, graded and told.
import { html } from 'lit-html';
import type { Registro } from '../../../runtime/registro';
import type { ReactivoDeBanco } from '../banco';
import { cuentaActual, cuentaDe, type Participante, participanteActual } from '../datos/sesion';
import { alCargarProgreso, seIdentifico } from '../evento';
import { REACTIVOS } from '../modulos';
import { guardarRespuestas, respuestasEnCurso } from './borrador';
import { abrirBoton, bloquearBoton, botonDe } from './boton';
import { anunciarResultado } from './caja-de-resultado';
import { avisarDeIntentoUsado, confirmarEnvio } from './envio';
import { firmaDe, guardarIntento, type Intento, obtenerIntento, type Respuestas } from './intentos';
import { corregir, type Pregunta, prepararExamen } from './preguntas';
import { renderizarResumenResultado } from './resultado';
import { A_QUIEN_PREGUNTAR, textosDe } from './textos';
import { renderizar } from './vista';

export interface OpcionesDeExamen {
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
  /** Called once the server has a pass that it lacked when the page opened. */
  onRespaldado?: (respuesta: Registro) => void;
  /** The exam has its module's own texts, and takes answers by a function of the page, not as the page's instance. */
  propio?: boolean;
}

export class Examen {
  readonly opciones: OpcionesDeExamen;
  readonly moduloId: number;
  respuestas: Respuestas = {};
  preguntasActivas: Pregunta[] = [];
  /** Owner of the exam, whoever signs in meanwhile. */
  participante: Participante = {};
  _syncListenerBound = false;
  _lastSyncSignature = '';

  constructor(opciones: OpcionesDeExamen) {
    this.opciones = opciones;
    this.moduloId = opciones.moduloId;
  }

  get cuenta(): string {
    return cuentaDe(this.participante);
  }

  get #intento(): Intento | null {
    return obtenerIntento(this.moduloId, this.cuenta);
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
      const cambio = detalle.switchedBetweenAccounts || detalle.requiereRerender;
      if (cambio || desfasado || this._calcularFirmaEstado() !== this._lastSyncSignature)
        this.inicializar(seIdentifico(detalle));
    });
  }

  /** Draws the exam of whoever is signed in. Their answers stand; those from before anybody was known do on request. */
  inicializar(preservarRespuestasEnCurso = false): void {
    this._vincularEventoSincronizacion();
    const { bancoReactivos, numReactivos } = this.opciones;
    this.participante = participanteActual();
    this.preguntasActivas = prepararExamen(this.moduloId, bancoReactivos, numReactivos, this.cuenta);
    const intento = this.#intento;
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
      intento: this.#intento,
      tituloModulo,
      horasModulo,
      minimoAprobatorio,
      cuenta: this.cuenta,
      alRespaldar: onRespaldado,
    });
  }

  seleccionarRespuesta(pregunta: number, opcion: number): void {
    if (this.#intento) {
      this.inicializar(); // another tab has graded it
      return;
    }
    this.respuestas[pregunta] = opcion;
    guardarRespuestas(this.moduloId, this.cuenta, this.preguntasActivas, this.respuestas);
    this.render();
  }

  render(): void {
    renderizar({
      moduloId: this.moduloId,
      containerId: this.opciones.containerId,
      bancoReactivos: this.opciones.bancoReactivos,
      preguntas: this.preguntasActivas,
      respuestas: this.respuestas,
      cuenta: this.cuenta,
      nombre: this.participante.nombre,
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

  /** Tells whether the attempt has been used, perhaps in another tab. If so, its participant reads how it went. */
  #yaSeUso(): boolean {
    const intento = this.#intento;
    if (!intento) return false;
    avisarDeIntentoUsado(intento, this.opciones);
    this.inicializar();
    return true;
  }

  /** Grades the exam, once and for all, if its participant wants that. Gives what the page makes of the result. */
  calificar(): unknown {
    if (this.#yaSeUso() || !confirmarEnvio(this)) return undefined;
    if (this.#yaSeUso()) return undefined; // in another tab, while this one asked
    const correccion = corregir(this.preguntasActivas, this.respuestas, this.opciones.minimoAprobatorio);
    const intento = guardarIntento(this.moduloId, correccion, this.cuenta);
    this.actualizarBotonCalificar(true, intento.aciertos);
    this.render();
    this._lastSyncSignature = this._calcularFirmaEstado();
    this.#decirResultado(intento);
    return intento.aprobado ? this.opciones.onAprobado(intento) : this.opciones.onReprobado(intento);
  }

  #decirResultado({ aprobado, aciertos, total, score, folio }: Intento): void {
    const { resultContainerId, tituloModulo } = this.opciones;
    const textos = textosDe(this.opciones);
    const cuantos = `${aciertos}/${total}`;
    anunciarResultado(
      resultContainerId,
      aprobado
        ? {
            tono: 'is-ok',
            dibujo: 'check_circle',
            titulo: `Has acreditado el ${tituloModulo} con ${cuantos} aciertos (${score}%).`,
            texto: textos.aprobado,
          }
        : {
            tono: 'is-bad',
            dibujo: 'warning',
            titulo: `Puntaje final obtenido: ${cuantos} (${score}%).`,
            texto: html`${textos.reprobado(folio)} ${A_QUIEN_PREGUNTAR}`,
          },
    );
  }
}
