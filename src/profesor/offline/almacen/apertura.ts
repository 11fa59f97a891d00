import { type DBSchema, type IDBPDatabase, openDB } from 'idb';
import type { Registro } from '../../../runtime/registro';
import { sesionLista } from '../../../runtime/sesion/hidratacion';
import { terminarAlSalir } from '../../../runtime/transacciones';
import { type Propietario, propietarioActual } from '../../comun/propietario';
import type { ColaEnBase } from '../datos/por-cola';
import type { Capturas } from './capturas';
import { borrarEntradas, olvidarCopiasAjenas, olvidarPropietario } from './propietario';

interface FilaDeClase extends Registro {
  id_horario_clase: string;
  Id_Horario_Clase: string;
  /** Day under which it was filed last, `YYYY-MM-DD`. */
  fecha: string;
  _cachedAt: number;
}

interface FilaDeAlumno extends Registro {
  /** Class and student. */
  key: string;
  id_horario_clase: string;
  id_alumnado: string;
  Id_Alumnado: string;
  /** Day to which the mark, the pass and the entry at the gate belong. */
  fecha: string;
  _cachedAt: number;
}

interface FilaDeMetadatos {
  clave: string;
  updatedAt?: number;
  /** Classes of a day, in their order. */
  ids?: string[];
  /** Students of a roster. */
  count?: number;
  data?: unknown;
}

export type CapturaEnBase = Capturas[ColaEnBase];

interface Esquema extends DBSchema {
  clases: { key: string; value: FilaDeClase; indexes: { fecha: string } };
  alumnos: { key: string; value: FilaDeAlumno; indexes: { id_horario_clase: string; id_alumnado: string } };
  cola_asistencia: { key: string; value: CapturaEnBase; indexes: { estado_sync: string; timestamp: number } };
  cola_movimientos: { key: string; value: CapturaEnBase; indexes: { estado_sync: string } };
  metadata: { key: string; value: FilaDeMetadatos };
}

export type Base = IDBPDatabase<Esquema>;

const NOMBRE = 'tesmor_profesor_db';
const VERSION = 1;

/** Stores of what the server has, too. */
const COPIAS = ['clases', 'alumnos', 'metadata'] as const;

function crearAlmacenes(base: Base): void {
  base.createObjectStore('clases', { keyPath: 'id_horario_clase' }).createIndex('fecha', 'fecha');
  const alumnos = base.createObjectStore('alumnos', { keyPath: 'key' });
  alumnos.createIndex('id_horario_clase', 'id_horario_clase');
  alumnos.createIndex('id_alumnado', 'id_alumnado');
  const asistencia = base.createObjectStore('cola_asistencia', { keyPath: 'id' });
  asistencia.createIndex('estado_sync', 'estado_sync');
  asistencia.createIndex('timestamp', 'timestamp');
  base.createObjectStore('cola_movimientos', { keyPath: 'id' }).createIndex('estado_sync', 'estado_sync');
  base.createObjectStore('metadata', { keyPath: 'clave' });
}

/** The device's own store: a database, or localStorage for a page that cannot open one. */
export class Apertura {
  db: Base | undefined;
  hasIndexedDB = Boolean(globalThis.indexedDB);
  isReady = false;
  /** The database has just been made, for the first time or after the device had emptied it. */
  protected seVacio = false;
  /** Who was signed in when the page was opened. */
  protected quienAbrio?: Propietario;
  _readyPromise = this.init();

  /** Opens the store. Never fails. */
  async init(): Promise<void> {
    if (this.hasIndexedDB) await this.#abrir();
    else console.log('[OfflineDB] IndexedDB no soportado, usando localStorage');
    await sesionLista();
    this.quienAbrio ??= propietarioActual();
    await this.alAbrir();
    this.isReady = true;
  }

  /** Prepares the store each time that it has been opened. Never fails. */
  protected async alAbrir(): Promise<void> {}

  /** Waits until the store is open. Every operation begins with it. */
  async ready(): Promise<void> {
    if (!this.isReady) await this._readyPromise;
    olvidarCopiasAjenas(() => this.#borrarCopias());
  }

  /**
   * Deletes all copies when a teacher signs out. What waits to be sent stays for its author. The copies keep their
   * owner's name until the last one is gone: the page may end before that, and the next teacher must get none.
   */
  async olvidarCopias(): Promise<void> {
    borrarEntradas();
    await this.ready();
    await this.#borrarCopias();
    olvidarPropietario();
  }

  async #abrir(): Promise<void> {
    try {
      this.seVacio = false;
      this.db = await openDB<Esquema>(NOMBRE, VERSION, {
        upgrade: (base) => {
          crearAlmacenes(base);
          this.seVacio = true;
        },
        terminated: () => this.#reabrir(),
      });
      terminarAlSalir(this.db, COPIAS);
      console.log('[OfflineDB] Base de datos IndexedDB lista');
    } catch (error) {
      console.error('[OfflineDB] Error abriendo IndexedDB, activando fallback:', error);
      this.hasIndexedDB = false;
      this.seVacio = true;
    }
  }

  /** Opens the store again: phones may close or empty the database of an open page. */
  #reabrir(): void {
    this.db = undefined;
    this.isReady = false;
    this._readyPromise = this.init();
  }

  async #borrarCopias(): Promise<void> {
    const tx = this.db?.transaction(COPIAS, 'readwrite');
    if (!tx) return;
    await Promise.all([
      tx.objectStore('clases').clear(),
      tx.objectStore('alumnos').clear(),
      tx.objectStore('metadata').clear(),
      tx.done,
    ]);
  }
}
