import { hoy } from '../../../runtime/formato/fecha';
import { rolGuardado } from '../../../runtime/peticiones/credencial';
import { esLista, idDe, type Registro, tieneFilas } from '../../../runtime/registro';
import { sesionCompartida } from '../../../runtime/sesion/compartida';
import { Colas } from './colas';
import { alumnoEn, claseEn, clasesDelHorario } from './dia';
import { escribirEntrada, leerEntrada } from './entradas';
import { escribirAlumnos, escribirClases, leerAlumnos, leerClases, olvidarDiasPorVenir } from './filas';

/** Tells whether the teacher is signing out: then nothing about people is stored any more. */
export const seVaSuProfesor = (): boolean => sesionCompartida().saliendo;

const avisar = (error: unknown) => console.warn('[TesmorOffline] No se pudo usar la base del dispositivo:', error);

/** A cache of the server's last answers, for when it can't be asked. Readers never fail: they give null. */
export class Copias extends Colas {
  /** Stores a day's classes. Does not fail where the database refuses them. */
  async guardarClases(fechaISO: string, clases: Registro[] = []): Promise<void> {
    await this.ready();
    if (esLista(clases)) await this.#aunqueFalleLaBase(this.escribirClases(fechaISO, clases));
  }

  /** Gives a day's classes; where that day was never stored, those of the weekly timetable. */
  async obtenerClases(fechaISO: string): Promise<Registro[] | null> {
    await this.ready();
    if (!this.db) return (leerEntrada(`clases_${fechaISO}`) as Registro[] | null) ?? this.#clasesDelHorario(fechaISO);
    const clases = await leerClases(this.db, fechaISO).catch(avisar);
    if (!clases) return this.#clasesDelHorario(fechaISO);
    return clases.length ? clases.map((clase) => claseEn(fechaISO, clase)) : null;
  }

  /** Stores who is in a class, with the marks, passes and entries at the gate of `fecha`. */
  async guardarAlumnosClase(idHorarioClase: unknown, alumnos: Registro[] = [], fecha = hoy()): Promise<void> {
    await this.ready();
    const id = idDe(idHorarioClase);
    if (id && esLista(alumnos)) await this.#aunqueFalleLaBase(this.escribirAlumnos(id, alumnos, fecha));
  }

  /** Gives who is in a class, with marks, passes and entries at the gate only where the copy is of that day. */
  async obtenerAlumnosClase(idHorarioClase: unknown, fecha = hoy()): Promise<Registro[] | null> {
    await this.ready();
    const id = idDe(idHorarioClase);
    const filas = id && (await this.leerFilas(id));
    return filas ? filas.map((fila) => alumnoEn(fecha, fila)) : null;
  }

  /** Gives a class's stored students with all that was known of them on the day of the copy, `fecha`. */
  protected async leerFilas(idClase: string): Promise<Registro[] | undefined> {
    const filas = this.db ? await leerAlumnos(this.db, idClase).catch(avisar) : leerEntrada(`alumnos_${idClase}`);
    return esLista(filas) && (!this.db || filas.length) ? filas : undefined;
  }

  /** Stores the week. It counts over the copies of single days to come, which may be of an older timetable. */
  async guardarHorario(horarioData: unknown) {
    const guardado = await this.#guardarSiHay('horario_semanal', horarioData);
    if (guardado) await olvidarDiasPorVenir(this.db).catch(avisar);
    return guardado;
  }
  async obtenerHorario() {
    return this.#leerCopia('horario_semanal', tieneFilas);
  }

  async guardarCalendario(eventosData: unknown) {
    return this.#guardarSiHay('calendario_eventos', eventosData);
  }
  async obtenerCalendario() {
    return this.#leerCopia('calendario_eventos', tieneFilas);
  }

  async guardarEventosAgenda(eventosPersonales: unknown) {
    return this.#guardarSiHay('agenda_personales', eventosPersonales);
  }
  async obtenerEventosAgenda() {
    return this.#leerCopia('agenda_personales', tieneFilas);
  }

  async guardarGrupos(grupos: Registro[]) {
    return this.#guardarSiHay('grupos', grupos);
  }
  async obtenerGrupos() {
    return this.#leerCopia('grupos', tieneFilas);
  }

  async guardarAlumnosGrupo(idGrupo: unknown, alumnos: Registro[] = []): Promise<void> {
    await this.ready();
    const id = idDe(idGrupo);
    if (id && esLista(alumnos)) void this.escribirCopia(`alumnos_grupo_${id}`, alumnos);
  }
  async obtenerAlumnosGrupo(idGrupo: unknown) {
    const id = idDe(idGrupo);
    return id ? this.#leerCopia(`alumnos_grupo_${id}`, tieneFilas) : null;
  }

  async guardarGradebookGrupo(claveGrupo: string, datos: unknown): Promise<void> {
    await this.ready();
    if (claveGrupo && datos) void this.escribirCopia(`gradebook_${claveGrupo}`, datos);
  }
  async obtenerGradebookGrupo(claveGrupo: string) {
    return claveGrupo ? this.#leerReservada(`gradebook_${claveGrupo}`, Boolean) : null;
  }

  async guardarBitacoraLocal(datos: unknown): Promise<void> {
    await this.ready();
    if (esLista(datos)) void this.escribirCopia('bitacora_cache', datos);
  }
  async obtenerBitacoraLocal() {
    return this.#leerReservada('bitacora_cache', esLista);
  }

  protected async escribirClases(fecha: string, clases: Registro[]): Promise<void> {
    if (seVaSuProfesor()) return;
    if (this.db) await escribirClases(this.db, fecha, clases);
    else escribirEntrada(`clases_${fecha}`, clases);
  }

  /** Stores a class's students, unless the device has a copy that is newer than `pedidaEn`. */
  protected async escribirAlumnos(id: string, alumnos: Registro[], fecha: string, pedidaEn = Infinity): Promise<void> {
    if (seVaSuProfesor()) return;
    if (this.db) return escribirAlumnos(this.db, id, alumnos, fecha, pedidaEn);
    const [anterior] = (leerEntrada(`alumnos_${id}`) as Registro[] | null) ?? [];
    if (Number(anterior?._cachedAt) > pedidaEn) return;
    const _cachedAt = Date.now();
    escribirEntrada(
      `alumnos_${id}`,
      alumnos.map((alumno) => ({ ...alumno, fecha, _cachedAt })),
    );
  }

  /** Stores a value both in the database and in localStorage. Tells whether one of them took it. */
  protected async escribirCopia(clave: string, data: unknown): Promise<boolean> {
    if (seVaSuProfesor()) return false;
    let escrita = true;
    try {
      escribirEntrada(clave, data);
    } catch (error) {
      escrita = false;
      console.warn(`[TesmorOffline] Sin espacio para ${clave}:`, error);
    }
    if (!this.db) return escrita;
    try {
      await this.db.put('metadata', { clave, data, updatedAt: Date.now() });
      return true;
    } catch (error) {
      avisar(error);
      return false;
    }
  }

  async #guardarSiHay(clave: string, datos: unknown): Promise<boolean | undefined> {
    await this.ready();
    return datos ? this.escribirCopia(clave, datos) : undefined;
  }

  /** Gives the database's value if it is of use, else that of localStorage. */
  async #leerCopia<T = Registro[]>(clave: string, sirve: (dato: unknown) => boolean): Promise<T | null> {
    await this.ready();
    const fila = await this.db?.get('metadata', clave).catch(avisar);
    return (sirve(fila?.data) ? fila?.data : leerEntrada(clave)) as T | null;
  }

  /**
   * Gives grades and the log, but to nobody of a family who has signed in here. The roll is there for them, too: the phone
   * may be its teacher's, and she has no network.
   */
  async #leerReservada<T = Registro[]>(clave: string, sirve: (dato: unknown) => boolean): Promise<T | null> {
    return ['tutor', 'alumno'].includes(rolGuardado() ?? '') ? null : this.#leerCopia<T>(clave, sirve);
  }

  async #clasesDelHorario(fecha: string): Promise<Registro[] | null> {
    const horario = await this.obtenerHorario();
    const clases = esLista(horario) ? clasesDelHorario(horario, fecha) : [];
    return clases.length ? Promise.all(clases.map((clase) => this.#conCuantosSon(clase))) : null;
  }

  /** The timetable doesn't say how many students a class has; its stored list does. */
  async #conCuantosSon(clase: Registro): Promise<Registro> {
    const alumnos = await this.obtenerAlumnosClase(clase.Id_Horario_Clase);
    return alumnos ? { Total_Alumnos: alumnos.length, ...clase } : clase;
  }

  /** Waits for a write. Fails only where it went to localStorage. */
  async #aunqueFalleLaBase(escritura: Promise<void>): Promise<void> {
    await (this.db ? escritura.catch(avisar) : escritura);
  }
}
