import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { esperar } from '../../../runtime/esperar';
import { porClave } from '../../../runtime/orden';
import { esRegistro, type Registro } from '../../../runtime/registro';
import { esDe, type Propietario, propietarioActual } from '../../comun/propietario';
import {
  COLAS,
  type ColaCompartida,
  type ColaEnBase,
  estaEnBase,
  POR_COLA,
  REGISTROS_DEL_CUERPO,
  registrosDe,
} from '../datos/por-cola';
import { Apertura, type Base, type CapturaEnBase } from './apertura';
import { cambiarEntradas, esperarCambios } from './cambios';
import { type Calificados, type Capturas, type Cola, type EnColas, type Propios, porEnviar } from './capturas';
import { escribirCaptura, leerEntrada } from './entradas';
import { autorActual } from './propietario';

/** The queue's name in the database and in localStorage. */
const nombreDe = <C extends Cola>(cola: C): `cola_${C}` => `cola_${cola}`;

const nuevoId = (prefijo: string, momento: number) =>
  `${prefijo}_${momento}_${Math.random().toString(36).slice(2, 6).padEnd(4, '0')}`;

/** Within this time the browser tells a page that it has lost its database. */
const REAPERTURA_MS = 50;

const momentoDe = (id: string) => Number(id.split('_').at(-2)) || 0;

/** Joins captures of the database and of localStorage, in the order in which they were queued. */
const unir = <T extends { id: string }>(deBase: T[], deEntrada: T[]): T[] =>
  deEntrada.length
    ? [...new Map([...deBase, ...deEntrada].map((captura) => [captura.id, captura])).values()].sort((una, otra) =>
        porClave(una.id, otra.id),
      )
    : deBase;

const notasDeActividad = (
  idActividad: string | number,
  calificaciones: Registro[],
  timestampLectura: unknown,
  de?: Calificados,
): Propios<'calificaciones'> => ({
  tipo: 'ACTIVIDAD',
  id_actividad: idActividad,
  calificaciones,
  payload: { idActividad, calificaciones, timestampLectura },
  de,
  intentos: 0,
});

type Opcional<T, Campos extends keyof T> = Omit<T, Campos> & Partial<Pick<T, Campos>>;
type Movimiento = Opcional<Propios<'movimientos'>, 'metodo_verificacion' | 'observaciones'>;

/**
 * The outbox on a teacher's device: a queue of captures for each kind of record. Readers give those of the signed-in
 * teacher, the oldest first.
 */
export class Colas extends Apertura {
  /**
   * The moment in the last id. Captures are sent in the order of their ids: a new one needs a later moment than all
   * before it, also after the phone's clock was set back.
   */
  #ultimoMomento = 0;

  /** What was last read of the database: some phones empty it while a page is open, which then writes this back. */
  readonly #leidas = new Map<ColaEnBase, CapturaEnBase[]>();

  protected override async alAbrir(): Promise<void> {
    if (this.seVacio) await this.#reponer();
    const prepararCola = async (cola: ColaEnBase) => {
      const capturas = unir((await this.#leerBase(cola)) ?? [], this._getLocalStorageQueue(cola));
      this.#ultimoMomento = Math.max(this.#ultimoMomento, ...capturas.map(({ id }) => momentoDe(id)));
      this.#mudarABase(cola).catch((error) =>
        console.warn(`[TesmorOffline] La cola ${cola} sigue fuera de la base:`, error),
      );
    };
    await Promise.all(COLAS.filter(estaEnBase).map(prepararCola));
  }

  /** Puts back the queues that the phone has emptied. */
  async #reponer(): Promise<void> {
    let perdidas = 0;
    for (const [cola, capturas] of this.#leidas)
      for (const captura of capturas)
        await this.#agregar(cola, captura).catch(() => {
          perdidas += 1;
        });
    if (perdidas)
      mostrarNotificacion('Tu dispositivo borró datos sin enviar', 'error', {
        texto: `Se perdieron ${perdidas} registro(s). Revisa las asistencias de hoy.`,
      });
  }

  /** Moves a queue's captures from localStorage, where a page left them as it ended, to the safer database. */
  async #mudarABase(cola: ColaEnBase): Promise<void> {
    const { db } = this;
    if (!db || !this._getLocalStorageQueue(cola).length) return;
    await cambiarEntradas(db, async () => {
      const mudadas = this._getLocalStorageQueue(cola);
      await this.#ponerEnBase(db, cola, ...mudadas);
      const ids = new Set(mudadas.map(({ id }) => id));
      escribirCaptura(
        nombreDe(cola),
        this._getLocalStorageQueue(cola).filter(({ id }) => !ids.has(id)),
      );
    });
  }

  /**
   * Takes the next place in the queues, for who tries to send first. Ana's absence takes a place, and is sent. While
   * there is no answer she is marked present, and that is queued. Then the absence fails and is queued, too: in its
   * place, before the presence.
   */
  tomarTurno(): number {
    this.#ultimoMomento = Math.max(Date.now(), this.#ultimoMomento + 1);
    return this.#ultimoMomento;
  }

  /** Queues marks. An empty list says that the class was opened. */
  async encolarAsistencia(
    { id_horario_clase, fecha, asistencias }: Omit<Propios<'asistencia'>, 'intentos'>,
    turno?: number,
  ) {
    return this.#encolar('asistencia', 'ATT', { id_horario_clase, fecha, asistencias, intentos: 0 }, turno);
  }

  /** Queues marks synchronously, since the page is being closed. Fails where there is no room. */
  encolarAsistenciaAlSalir({ id_horario_clase, fecha, asistencias }: Omit<Propios<'asistencia'>, 'intentos'>): void {
    this.#encolarAlSalir('asistencia', 'ATT', { id_horario_clase, fecha, asistencias, intentos: 0 });
  }

  /**
   * Queues a student's way out or back, for callers outside of this repository only. The roll call sends the movement
   * itself, and queues the mark `EN_PAUSA` with `encolarAsistencia`.
   */
  async encolarMovimiento({
    id_horario_clase,
    id_alumnado,
    tipo_movimiento,
    metodo_verificacion,
    observaciones,
  }: Movimiento) {
    return this.#encolar('movimientos', 'MOV', {
      id_horario_clase,
      id_alumnado,
      tipo_movimiento,
      metodo_verificacion: metodo_verificacion || 'MANUAL',
      observaciones: observaciones || null,
    });
  }

  async encolarEventoAgenda(payload: Registro) {
    return this.#encolar('agenda', 'EVT', {
      payload,
      tipo_accion: payload.id_evento ? 'ACTUALIZAR' : 'CREAR',
    });
  }

  async encolarJustificacion(payload: Registro) {
    return this.#encolar('justificaciones', 'JUST', { payload, intentos: 0 });
  }

  async encolarCalificacionesActividad(
    idActividad: string | number,
    calificaciones: Registro[] = [],
    timestampLectura: unknown = null,
    de?: Calificados,
  ) {
    return this.#encolar(
      'calificaciones',
      'CALIF_ACT',
      notasDeActividad(idActividad, calificaciones, timestampLectura, de),
    );
  }

  /** Queues an activity's grades synchronously, since the page is being closed. */
  encolarCalificacionesActividadAlSalir(...notas: Parameters<typeof notasDeActividad>) {
    return this.#encolarAlSalir('calificaciones', 'CALIF_ACT', notasDeActividad(...notas));
  }

  async encolarCalificacionesParcial(payload: Registro, de?: Calificados) {
    return this.#encolar('calificaciones', 'CALIF_PARC', { tipo: 'PARCIAL', payload, de, intentos: 0 });
  }

  /** Queues a period's grades synchronously, since the page is being closed. */
  encolarCalificacionesParcialAlSalir(payload: Registro, de: Calificados): void {
    this.#encolarAlSalir('calificaciones', 'CALIF_PARC', { tipo: 'PARCIAL', payload, de, intentos: 0 });
  }

  /** Queues the publication of grades that have arrived, by `idGrupo`, `idMateria`, `idPeriodo` and `idProfesor`. */
  async encolarConsolidacion(payload: Registro) {
    return this.#encolar('calificaciones', 'CALIF_CONS', { tipo: 'CONSOLIDACION', payload, intentos: 0 });
  }

  async encolarBitacora(payload: Registro) {
    return this.#encolar('bitacora', 'BITACORA', { payload, intentos: 0 });
  }

  obtenerColaAsistencia = () => this.leerCola('asistencia');
  obtenerColaMovimientos = () => this.leerCola('movimientos');
  obtenerColaEventosAgenda = () => this.leerCola('agenda');
  obtenerColaJustificaciones = () => this.leerCola('justificaciones');
  obtenerColaCalificaciones = () => this.leerCola('calificaciones');
  obtenerColaBitacora = () => this.leerCola('bitacora');

  eliminarDeColaAsistencia = (id: string) => this.eliminarDeCola('asistencia', id);
  eliminarDeColaMovimientos = (id: string) => this.eliminarDeCola('movimientos', id);
  eliminarDeColaEventosAgenda = (id: string) => this.eliminarDeCola('agenda', id);
  eliminarDeColaJustificaciones = (id: string) => this.eliminarDeCola('justificaciones', id);
  eliminarDeColaCalificaciones = (id: string) => this.eliminarDeCola('calificaciones', id);
  eliminarDeColaBitacora = (id: string) => this.eliminarDeCola('bitacora', id);

  /**
   * Tells whether older captures wait that write the same records of the server. Ana's absence waits here, and she is
   * marked present: sent at once, her presence would arrive first, and the absence replace it. So it must be queued,
   * too. `cuerpo` is the request's; with an activity's grades it names `idActividad`.
   */
  async hayAnterioresEnCola(cola: ColaCompartida, cuerpo: Registro): Promise<boolean> {
    const registros = REGISTROS_DEL_CUERPO[cola](cuerpo);
    const esperan = (await this.leerCola(cola)).flatMap((captura) => registrosDe(cola, captura));
    // The opening of a class, `class/day`, must arrive before its marks, `class/day/student`.
    return esperan.some((otro) => registros.some((uno) => uno === otro || uno.startsWith(`${otro}/`)));
  }

  async leerColas(): Promise<EnColas> {
    await this.#alDia();
    const leidas = COLAS.map(async (cola) => [cola, await this.#propias(cola)]);
    return Object.fromEntries(await Promise.all(leidas));
  }

  async contarPorEnviar(): Promise<number> {
    return porEnviar(await this.leerColas()).length;
  }

  async leerCola<C extends Cola>(cola: C): Promise<Capturas[C][]> {
    await this.#alDia();
    return this.#propias(cola);
  }

  async #alDia(): Promise<void> {
    await this.ready();
    await esperarCambios(this.db);
  }

  async #propias<C extends Cola>(cola: C): Promise<Capturas[C][]> {
    const actual = propietarioActual();
    const enEntrada = this._getLocalStorageQueue(cola);
    const todas = estaEnBase(cola) ? unir(await this.#leerBaseDeNuevo(cola), enEntrada) : enEntrada;
    return todas.filter((captura) => esDe(actual, captura));
  }

  async eliminarDeCola(cola: Cola, id: string): Promise<true> {
    await this.ready();
    const enBase = this.db && estaEnBase(cola);
    if (!enBase || this.#estaEnEntrada(cola, id))
      await this.#cambiarEntrada(cola, (capturas) => capturas.filter((captura) => captura.id !== id));
    // The database comes last: `#mudarABase` may just have moved the capture there.
    if (enBase) await this.db?.delete(nombreDe(cola), id);
    return true;
  }

  async reemplazarEnCola<C extends Cola>(cola: C, captura: Capturas[C]): Promise<void> {
    await this.ready();
    if (this.db && estaEnBase(cola) && !this.#estaEnEntrada(cola, captura.id)) {
      await this.#ponerEnBase(this.db, cola, captura);
      return;
    }
    await this.#cambiarEntrada(cola, (capturas) => capturas.map((una) => (una.id === captura.id ? captura : una)));
  }

  /** Reads a queue's captures in localStorage, whoever their author is. */
  _getLocalStorageQueue<C extends Cola>(tipo: C): Capturas[C][] {
    const capturas = leerEntrada(nombreDe(tipo));
    return Array.isArray(capturas) ? (capturas.filter(esRegistro) as unknown[] as Capturas[C][]) : [];
  }

  async #encolar<C extends Cola>(cola: C, prefijo: string, propios: Propios<C>, turno?: number): Promise<Capturas[C]> {
    // Where there is a network, the screen has already tried to send this.
    const intento = POR_COLA[cola].seDuplica && { pudoLlegar: navigator.onLine };
    await this.ready();
    const captura = this.#crear<C>(prefijo, { ...propios, ...intento }, turno);
    await this.#agregar(cola, captura);
    return captura;
  }

  #encolarAlSalir<C extends Cola>(cola: C, prefijo: string, propios: Propios<C>): Capturas[C] {
    const captura = this.#crear<C>(prefijo, propios);
    escribirCaptura(nombreDe(cola), [...this._getLocalStorageQueue(cola), captura]);
    return captura;
  }

  /** Names who writes. Where the device has gone over to another school, it is still who has opened the page. */
  #autor(): Propietario {
    const { quienAbrio } = this;
    const actual = autorActual();
    return quienAbrio?.profesor && quienAbrio.tenant !== actual.tenant ? quienAbrio : actual;
  }

  #crear<C extends Cola>(prefijo: string, propios: Propios<C>, turno = this.tomarTurno()): Capturas[C] {
    const ahora = Date.now();
    return {
      id: nuevoId(prefijo, turno),
      ...propios,
      ...this.#autor(),
      timestamp: ahora,
      isoDate: new Date(ahora).toISOString(),
      estado_sync: 'PENDIENTE',
    } as Capturas[C];
  }

  /** Stores a capture in the database, or in localStorage where that fails. */
  async #agregar<C extends Cola>(cola: C, captura: Capturas[C]): Promise<void> {
    try {
      if (this.db && estaEnBase(cola)) return await this.#ponerEnBase(this.db, cola, captura);
    } catch (error) {
      console.warn(`[TesmorOffline] La base no guardó ${captura.id}:`, error);
    }
    await this.#cambiarEntrada(cola, (capturas) => [...capturas, captura]);
  }

  async #ponerEnBase(base: Base, cola: ColaEnBase, ...capturas: Capturas[Cola][]): Promise<void> {
    const tx = base.transaction(nombreDe(cola), 'readwrite', { durability: 'strict' });
    await Promise.all([...capturas.map((captura) => tx.store.put(captura as CapturaEnBase)), tx.done]);
  }

  /** Reads a queue of the database, a second time where a phone has just taken the database from the page. */
  async #leerBaseDeNuevo<C extends Cola>(cola: C & ColaEnBase): Promise<Capturas[C][]> {
    const capturas = await this.#leerBase(cola);
    if (capturas) return capturas;
    await esperar(REAPERTURA_MS);
    await this.ready();
    return (await this.#leerBase(cola)) ?? [];
  }

  /** Reads a queue of the database; undefined where that does not answer. */
  async #leerBase<C extends Cola>(cola: C & ColaEnBase): Promise<Capturas[C][] | undefined> {
    if (!this.db) return [];
    try {
      const capturas = await this.db.getAll(nombreDe(cola));
      this.#leidas.set(cola, capturas);
      return capturas as Capturas[C][];
    } catch (error) {
      console.warn(`[TesmorOffline] No se pudo leer la cola ${cola}:`, error);
      return undefined;
    }
  }

  #estaEnEntrada = (cola: Cola, id: string) => this._getLocalStorageQueue(cola).some((captura) => captura.id === id);

  #cambiarEntrada<C extends Cola>(cola: C, cambiar: (capturas: Capturas[C][]) => Capturas[C][]): Promise<void> {
    return cambiarEntradas(this.db, () => escribirCaptura(nombreDe(cola), cambiar(this._getLocalStorageQueue(cola))));
  }
}
