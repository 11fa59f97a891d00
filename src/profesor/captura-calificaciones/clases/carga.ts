// Loads the chosen class: from the server, else from the device's copy.
import { html, type TemplateResult } from 'lit-html';
import { cargando } from '../../../runtime/avisos/carga';
import { fallo } from '../../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { vacio } from '../../../runtime/avisos/vacio';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { pedirActividades } from '../../comun/datos/calificaciones/actividades';
import { pedirAlumnos } from '../../comun/datos/calificaciones/alumnos';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import { copiarLibreta, type Libreta } from '../../comun/datos/calificaciones/copia';
import { pedirCriterios } from '../../comun/datos/calificaciones/criterios';
import { motivoDeNegativa } from '../../comun/datos/negativa';
import { alEnviarse, copias, sinConexion } from '../../comun/dispositivo';
import { seAcabaLaPaciencia } from '../../comun/marcas';
import { dibujar } from '../dibujo';
import { olvidarLoQueLlego } from '../sin-guardar/borrador';
import { lugarDe, ponerApuntes } from '../sin-guardar/en-dispositivo';
import { recogerApuntes } from '../sin-guardar/otro-nombre';
import { conLoEnviado, faltaPublicar, leerCola, seguirEnvios } from '../sin-guardar/pendientes';
import {
  type ClaseCargada,
  cambiarClase,
  claseCargada,
  claveDe,
  esLaMisma,
  nombresDe,
  ponerClase,
} from './clase-cargada';
import { leerCopia } from './copia';
import { eleccion } from './eleccion';
import { buscarAnterior } from './periodo-anterior';

export const SIN_ELECCION = 'Selecciona periodo, materia y grupo';

const CARGANDO = 'Cargando alumnos...';

/** Does something with the loaded class, or tells the teacher to wait for it, or to choose one. */
export const conClase = (accion: (clase: ClaseCargada) => unknown) => () => {
  const clase = claseCargada();
  if (clase) return accion(clase);
  return estaCargando() ? mostrarNotificacion(CARGANDO, 'info') : mostrarNotificacion(SIN_ELECCION, 'warning');
};

/** The newest load, while it lasts: what an older one brings is dropped. The page opens with one. */
let pedida: object | undefined = {};
let motivo = '';

export const estaCargando = (): boolean => pedida !== undefined;

const SIN_CLASE = vacio({ title: 'Selecciona una clase', description: `${SIN_ELECCION}.` });

/** Gives what a view shows while no class is loaded; `sinClase` says what would be here. */
export function enLugarDeLaClase(sinClase = SIN_CLASE): TemplateResult {
  if (estaCargando()) return cargando(6, CARGANDO);
  return motivo ? html`<div class="p-4">${fallo(motivo, () => void cargarDatosDeGrupo())}</div>` : sinClase;
}

/** Keeps the class on the device for when no server answers. A class without students would overwrite a useful copy. */
function guardarCopia(clase: ClaseCargada): void {
  if (clase.alumnos.length) void copias()?.guardarGradebookGrupo(claveDe(clase), copiarLibreta(clase));
}

/** Shows in a class what was saved of it, if it is still the loaded one, and keeps that on the device. */
export function anotarEnClase(clase: ClaseCargada, cambio: (clase: ClaseCargada) => Partial<ClaseCargada>): void {
  cambiarClase(clase, cambio);
  const cargada = claseCargada();
  guardarCopia(cargada && esLaMisma(cargada, clase) ? cargada : { ...clase, ...cambio(clase) });
}

/** Asks for the class's three lists. Activities and criteria that fail come from the copy; without students this fails. */
async function pedirListas(filtros: Filtros, copia?: Libreta): Promise<Libreta> {
  const sinLista = (error: unknown) => console.warn('[Calificaciones] Lista sin respuesta:', error);
  const [alumnos, actividades, criterios] = await Promise.all([
    pedirAlumnos(filtros),
    pedirActividades(filtros, idDelProfesor()).catch(sinLista),
    pedirCriterios(filtros.idMateria).catch(sinLista),
  ]);
  return {
    alumnos,
    actividades: actividades ?? copia?.actividades ?? [],
    criterios: criterios ?? copia?.criterios ?? [],
  };
}

interface Traida extends Libreta {
  deDispositivo: boolean;
  /** Tells the teacher how many students came, and whether from the device. */
  aviso: string;
}

const deLaCopia = (copia: Libreta, aviso: string): Traida => ({ ...copia, deDispositivo: true, aviso });

async function traer(filtros: Filtros): Promise<Traida> {
  const copia = await leerCopia(filtros);
  if (copia && sinConexion()) return deLaCopia(copia, `Cargados ${copia.alumnos.length} alumnos (modo offline)`);
  try {
    const listas = await pedirListas(filtros, copia);
    return { ...listas, deDispositivo: false, aviso: `Cargados ${listas.alumnos.length} alumnos` };
  } catch (error) {
    if (!copia) throw error;
    console.warn('[Calificaciones] La clase viene del dispositivo:', error);
    return deLaCopia(copia, `Recuperados ${copia.alumnos.length} alumnos de caché local`);
  }
}

async function armarClase(filtros: Filtros): Promise<[ClaseCargada, aviso: string]> {
  const sinRespuesta = await seguirEnvios();
  const [{ aviso, alumnos, ...listas }, anterior] = await Promise.all([traer(filtros), buscarAnterior(filtros)]);
  const enEspera = faltaPublicar({ ...filtros, alumnos }, await leerCola());
  const clase = {
    ...filtros,
    ...nombresDe(eleccion.catalogos, filtros),
    ...listas,
    alumnos: conLoEnviado(alumnos, filtros, await sinRespuesta()),
    enEspera,
    anterior,
  };
  return [clase, aviso];
}

/**
 * Loads the chosen class. Another class that was shown goes at once, so that its students never stand under the new name;
 * the same class stays until its new rows are here.
 */
export async function cargarDatosDeGrupo({ enSilencio = false } = {}): Promise<void> {
  const filtros = { ...eleccion.filtros };
  if (!filtros.idPeriodo || !filtros.idMateria || !filtros.idGrupo) {
    soltarClase();
    mostrarNotificacion(SIN_ELECCION, 'warning');
    return;
  }
  const esta = {};
  pedida = esta;
  motivo = '';
  const esOtra = !esLaMisma(claseCargada(), filtros);
  if (esOtra) ponerClase();
  dibujar();
  try {
    const [clase, aviso] = await armarClase(filtros);
    if (pedida !== esta) return;
    recogerApuntes(clase);
    ponerClase(clase);
    if (!clase.deDispositivo) guardarCopia(clase);
    if (enSilencio) return; // the teacher may be typing: drafts stay, and no notice comes up
    olvidarLoQueLlego(clase);
    for (const { id, estado } of clase.actividades) if (estado === 'INACTIVA') ponerApuntes(lugarDe(clase, id), {});
    if (clase.deDispositivo || !esOtra) mostrarNotificacion(aviso, clase.deDispositivo ? 'info' : 'success');
  } catch (error) {
    console.warn('[Calificaciones] Clase sin cargar:', error);
    if (pedida !== esta) return;
    if (enSilencio && claseCargada()) return; // the rows from before stay
    ponerClase();
    motivo = motivoDeNegativa(error) || 'Error al consultar calificaciones del grupo';
    mostrarNotificacion(motivo, 'error');
  } finally {
    if (pedida === esta) {
      pedida = undefined;
      dibujar();
    }
  }
}

/**
 * Asks for a loaded class again, and gives it as it is now: grades may have been corrected on another device. Nothing where
 * the server doesn't tell, or takes longer than a teacher has patience.
 */
export async function renovarClase(clase: ClaseCargada): Promise<ClaseCargada | undefined> {
  try {
    const traida = await Promise.race([armarClase(clase), seAcabaLaPaciencia()]);
    if (!traida) return undefined;
    const [ahora] = traida;
    if (ahora.deDispositivo) return undefined;
    cambiarClase(clase, () => ahora);
    return ahora;
  } catch (error) {
    console.warn('[Calificaciones] Clase sin renovar:', error);
    return undefined;
  }
}

/** Shows no class, where none is chosen. Rows that are still on their way come too late. */
export function soltarClase(): void {
  pedida = undefined;
  motivo = '';
  ponerClase();
  dibujar();
}

/** Loads the class again when grades that waited on the device have been sent. */
export const seguirEnviosDelDispositivo = () =>
  alEnviarse('calificaciones', () => {
    if (claseCargada() && esLaMisma(claseCargada(), eleccion.filtros)) void cargarDatosDeGrupo({ enSilencio: true });
  });
