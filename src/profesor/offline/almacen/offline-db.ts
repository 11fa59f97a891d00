import { preferencias } from '../../../runtime/plataforma/telefono';
import { esRegistro, idDe, type Registro, tieneFilas } from '../../../runtime/registro';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarClasesDeHoy } from '../../comun/clases-hoy';
import { conSusNombres, idDeClase } from '../../comun/datos/clases';
import { hoy } from '../../comun/horas';
import { Copias, seVaSuProfesor } from './copias';
import { escribirTexto } from './espacio';

/** What the server gives a teacher's device for the week. */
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

/** How the device stood when something was asked of the server: the answer does not know what happened since. */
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

/** The teacher's device store: copies to work from, and captures to send. */
export class OfflineDB extends Copias {
  async empezarPedido(): Promise<Pedido> {
    const momento = Date.now();
    return { momento, conCapturas: await this.#clasesConCapturas() };
  }

  /** False when something could not be stored; the next download then is not put off. */
  async guardarPaqueteOffline(data?: PaqueteSemanal | null, pedido?: Pedido): Promise<boolean> {
    await this.ready();
    if (!data) return false;
    try {
      const desde = pedido ?? (await this.empezarPedido());
      if (seVaSuProfesor()) return false;
      if (data.profesor) guardarPerfil(data.profesor);
      if (tieneFilas(data.horario_semanal)) exigir(await this.guardarHorario(data.horario_semanal));
      if (tieneFilas(data.clases_hoy)) await this.archivarClasesDeHoy(data.clases_hoy);
      for (const [id, alumnos] of listasDe(data.alumnos_por_clase)) await this.archivarLista(id, alumnos, desde);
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

  /** Today's classes as the home lists them, laid over what the roll call has stored of them. */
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

  /** Stores a downloaded roster, unless the device knows better: marks on their way, or a copy newer than the request. */
  async archivarLista(idClase: string, alumnos: Registro[], { momento, conCapturas }: Pedido): Promise<void> {
    const espera = conCapturas.has(idClase) || (await this.#clasesConCapturas()).has(idClase);
    if (espera && (await this.obtenerAlumnosClase(idClase))) return;
    await this.escribirAlumnos(idClase, alumnos, hoy(), momento);
  }

  async #clasesConCapturas(): Promise<Set<string>> {
    const capturas = await this.obtenerColaAsistencia();
    return new Set(capturas.map((captura) => idDe(captura.id_horario_clase)));
  }
}
