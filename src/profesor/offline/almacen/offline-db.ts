import { hoy } from '../../../runtime/formato/fecha';
import { preferencias } from '../../../runtime/plataforma/telefono';
import { esRegistro, idDe, type Registro, texto, tieneFilas } from '../../../runtime/registro';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarClasesDeHoy } from '../../comun/clases-hoy';
import { conSusNombres, idDeClase } from '../../comun/datos/clases';
import { Copias, seVaSuProfesor } from './copias';
import { conSuDia } from './dia';
import { escribirTexto } from './entradas';

/** The server's download for a teacher's week. */
export interface PaqueteSemanal {
  profesor?: Registro;
  horario_semanal?: Registro[];
  clases_hoy?: Registro[];
  /** By class id. */
  alumnos_por_clase?: Record<string, Registro[]>;
  /** By group id. */
  alumnos_por_grupo?: Record<string, Registro[]>;
  total_clases_semana?: number;
  total_alumnos?: number;
}

/** How the device stood when a download began: what was marked since is missing in it. */
export interface Pedido {
  momento: number;
  /** Classes whose marks were waiting to be sent. */
  conCapturas: Set<string>;
}

const listasDe = (porId: unknown): [string, Registro[]][] =>
  esRegistro(porId) ? Object.entries(porId).filter((par): par is [string, Registro[]] => tieneFilas(par[1])) : [];

function exigir(guardado: boolean | undefined): void {
  if (!guardado) throw new Error('El dispositivo no pudo guardar los datos.');
}

function guardarPerfil(profesor: Registro): void {
  const texto = JSON.stringify(profesor);
  localStorage.setItem(CLAVE.profesor, texto);
  preferencias()
    ?.guardar(CLAVE.profesor, texto)
    .catch((error) => console.debug('[OfflineDB] El teléfono no guardó el perfil:', error));
}

/** The store on a teacher's device: a cache to work from, and the outbox. */
export class OfflineDB extends Copias {
  /** Notes how the device stands before a download. */
  async empezarPedido(): Promise<Pedido> {
    const momento = Date.now();
    return { momento, conCapturas: await this.#clasesConCapturas() };
  }

  /** Stores the week's download. False when something could not be stored: the next download then comes sooner. */
  async guardarPaqueteOffline(data?: PaqueteSemanal | null, pedido?: Pedido): Promise<boolean> {
    await this.ready();
    if (!data) return false;
    try {
      const desde = pedido ?? (await this.empezarPedido());
      if (seVaSuProfesor()) return false;
      if (data.profesor) guardarPerfil(data.profesor);
      if (tieneFilas(data.horario_semanal)) exigir(await this.guardarHorario(data.horario_semanal));
      if (tieneFilas(data.clases_hoy)) await this.archivarClasesDeHoy(data.clases_hoy);
      const deHoy = this.#clasesDeHoy();
      for (const [id, alumnos] of listasDe(data.alumnos_por_clase)) await this.archivarLista(id, alumnos, desde, deHoy);
      for (const [id, alumnos] of listasDe(data.alumnos_por_grupo))
        exigir(await this.escribirCopia(`alumnos_grupo_${id}`, alumnos));
      exigir(!seVaSuProfesor());
      escribirTexto('package_ts', String(Date.now()));
      escribirTexto('cache_timestamp', new Date().toISOString());
      return true;
    } catch (error) {
      console.error('[OfflineDB] Error al guardar paquete offline:', error);
      return false;
    }
  }

  /** Stores today's classes as the teacher's home lists them, and keeps what the roll call has stored of them. */
  async archivarClasesDeHoy(clases: Registro[]): Promise<void> {
    if (seVaSuProfesor()) return;
    guardarClasesDeHoy(clases);
    const archivadas = new Map((await this.obtenerClases(hoy()))?.map((clase) => [idDeClase(clase), clase]));
    const filas = clases.map(conSusNombres).map((clase) => {
      const archivada = archivadas.get(idDeClase(clase));
      return {
        ...archivada,
        ...clase,
        Asistencia_Tomada: Boolean(archivada?.Asistencia_Tomada || clase.Asistencia_Tomada),
      };
    });
    await this.escribirClases(hoy(), filas);
  }

  /**
   * Stores a downloaded class list, unless marks wait for that class or the device has a newer copy. A class that isn't
   * today's keeps its last roll: the teacher looks it up, or corrects it, where there is no network.
   */
  async archivarLista(
    idClase: string,
    alumnos: Registro[],
    { momento, conCapturas }: Pedido,
    deHoy = this.#clasesDeHoy(),
  ): Promise<void> {
    const espera = conCapturas.has(idClase) || (await this.#clasesConCapturas()).has(idClase);
    if (espera && (await this.obtenerAlumnosClase(idClase))) return;
    const copia = (await this.leerFilas(idClase)) ?? [];
    const fecha = texto(copia[0] ?? {}, 'fecha') || hoy();
    if (fecha === hoy() || (await deHoy).has(idClase)) await this.escribirAlumnos(idClase, alumnos, hoy(), momento);
    else await this.escribirAlumnos(idClase, conSuDia(alumnos, copia), fecha, momento);
  }

  async #clasesDeHoy(): Promise<Set<string>> {
    return new Set((await this.obtenerClases(hoy()))?.map(idDeClase));
  }

  async #clasesConCapturas(): Promise<Set<string>> {
    const capturas = await this.obtenerColaAsistencia();
    return new Set(capturas.map((captura) => idDe(captura.id_horario_clase)));
  }
}
