import type { TemplateResult } from 'lit-html';
import { cargando } from '../../../runtime/avisos/carga';
import { fallo } from '../../../runtime/avisos/fallo';
import { vacio } from '../../../runtime/avisos/vacio';
import { mostrar } from '../../../runtime/elementos';
import { hoy } from '../../../runtime/formato/fecha';
import { icono } from '../../../runtime/icono';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import type { EstadoAsistencia } from '../../../runtime/tipos/asistencia';
import { olvidarApertura } from '../../comun/apertura';
import { alumnosGuardados, guardarAlumnos } from '../../comun/copias-de-clases';
import { type Alumno, porNumeroDeLista } from '../../comun/datos/alumnos';
import { type Lista, pedirLista } from '../../comun/datos/listas';
import { motivoDeNegativa } from '../../comun/datos/negativa';
import { pedirPresencia } from '../../comun/datos/pase-lista';
import { sinConexion } from '../../comun/dispositivo';
import { capturasDe, enPaseDeLista, estaPorLlegar, marcasDe } from '../../comun/marcas';
import { anotarEnTarjeta } from '../dia/tarjetas';
import { type Activacion, cambiar, estadoDe, type PorAlumno, ponerActivacion, state } from '../estado';
import { reacomodarAlumnos } from '../filas/lista';
import { enLugares } from '../filas/orden';
import { guardarTodo } from '../marcas/guardado';
import { momentos } from '../momentos';
import { restaurarSalidasTemporales, terminarSiVolvio } from '../salida-temporal/salida-temporal';
import { type Sesion, sesionAbierta, sigueAbierta } from '../sesion';
import { diaDeListaVieja } from './lista-vieja';
import { abrirSinServidor, activacionEnDispositivo } from './sin-servidor';

type Marcas = PorAlumno<EstadoAsistencia>;

/** What waits of the class on the device: its marks, and since when it is open here. */
interface Pendiente {
  enCola: Marcas;
  desde?: number;
}

async function leerPendiente(sesion: Sesion): Promise<Pendiente> {
  const capturas = await capturasDe(sesion);
  const marcas = Object.entries(marcasDe(capturas)).map(([id, estado]) => [id, enPaseDeLista(estado)]);
  return { enCola: Object.fromEntries(marcas), desde: capturas.find(estaPorLlegar)?.timestamp };
}

/** Gives the marks that were saved after `momento`. A list that was asked for before it doesn't have them. */
const guardadasDesde = ({ guardadas }: Sesion, momento: number): Marcas =>
  Object.fromEntries(
    [...guardadas].filter(([, marca]) => marca.momento >= momento).map(([id, { estado }]) => [id, estado]),
  );

/** Shows the students. `marcas` count in place of those in the list. */
function ponerAlumnos(sesion: Sesion, alumnos: Alumno[], marcas: Marcas) {
  const antes = new Map(state.alumnos.map((alumno) => [alumno.id, estadoDe(alumno)]));
  cambiar().alumnos = alumnos.map((alumno) => {
    const id = alumno.id;
    const marca = state.asistenciaModificada[id] ?? marcas[id];
    return {
      ...alumno,
      estado: marcas[id] ?? alumno.estado,
      enSalidaTemporal: marca ? marca === 'EN_PAUSA' : alumno.enSalidaTemporal,
    };
  });
  for (const alumno of state.alumnos) terminarSiVolvio(sesion, alumno, antes.get(alumno.id));
  restaurarSalidasTemporales();
  momentos.llegaLaLista.ocurre();
  reacomodarAlumnos();
}

const sinAlumnos = () =>
  vacio({
    icon: icono('group'),
    title: 'No hay alumnos en esta clase',
    description: 'La escuela aún no tiene su lista.',
  });

/** Empties the list. `motivo` shows in place of the students. */
function quedarSinAlumnos(motivo: TemplateResult): void {
  cambiar().alumnos = [];
  cambiar().lugares = [];
  cambiar().sinAlumnos = motivo;
}

/** Forgets refused marks of students who are no longer in the list. */
function olvidarAusentes({ rechazos }: Sesion, alumnos: Alumno[]) {
  const siguen = new Set(alumnos.map(({ id }) => id));
  for (const id of Object.keys(rechazos).filter((uno) => !siguen.has(uno))) {
    delete rechazos[id];
    delete cambiar().asistenciaModificada[id];
    mostrar(false, 'indicador-guardado-silencioso'); // it shows the reason
  }
}

interface Carga {
  /** The list comes by itself. What only this device knows of the class then stays. */
  sigueComoEsta?: boolean;
}

/** Takes in how the school has the class. The teacher may have opened or closed it on another device. */
function seguirActivacion(sesion: Sesion, activacion: Activacion | null) {
  const estabaActiva = state.claseActiva;
  ponerActivacion(activacion);
  if (!estabaActiva && state.claseActiva) anotarEnTarjeta(sesion, 'En curso');
  if (!estabaActiva || !activacion?.clase_cerrada) return;
  anotarEnTarjeta(sesion, 'Concluida');
  momentos.seCierraLaClase.ocurre();
}

function mostrarLista(sesion: Sesion, lista: Lista, marcas: Marcas, { sigueComoEsta }: Carga) {
  const { clase } = sesion;
  const { alumnos, activacion, evasiones, clasePrevia } = lista;
  seguirActivacion(sesion, activacion);
  // In a concluded class the marks of the class before would replace those that were taken.
  const yaNoSirve = sesion.sinClaseAnterior || activacion?.clase_cerrada;
  cambiar().clasePreviaConsecutiva = yaNoSirve ? null : (clasePrevia ?? clase.previa);
  cambiar().evasiones = evasiones;
  if (!alumnos.length) return quedarSinAlumnos(sinAlumnos());
  olvidarAusentes(sesion, alumnos);
  ponerAlumnos(sesion, alumnos, marcas);
  void guardarAlumnos(sesion, state.alumnos);
  if (!state.claseActiva || (sigueComoEsta && sesion.seAbrio)) return;
  sesion.seAbrio = true;
  momentos.seAbreLaClase.ocurre({ enSilencio: true });
}

const empezo = (activacion: Activacion | null) => Boolean(activacion?.clase_activa || activacion?.clase_cerrada);

/** Gives how the class stands where only this device knows that it was opened, or closed. */
const comoQuedoAqui = (sesion: Sesion, desde?: number): Activacion | null =>
  empezo(state.estadoActivacion) ? state.estadoActivacion : activacionEnDispositivo(sesion, desde);

/** Gives the list with the students in the places in which they stand here. */
const comoEstanAqui = (lista: Lista): Lista => {
  const lugares = state.alumnos.map(({ id }) => id);
  return { ...lista, alumnos: enLugares(lista.alumnos, lugares) };
};

function mostrarClaseSinLista() {
  ponerActivacion(null);
  cambiar().clasePreviaConsecutiva = null;
  quedarSinAlumnos(sinAlumnos());
}

function mostrarFallo(error: unknown) {
  if (state.alumnos.length) return; // another list has come meanwhile
  const motivo = motivoDeNegativa(error) || 'Error al cargar alumnos (Sin conexión local guardada)';
  quedarSinAlumnos(fallo(motivo, cargarAlumnos));
}

/** Tells whether a copy lacks the marks of a past day, which only the school has: the roll would look as if it had been lost. */
const leFaltanSusMarcas = ({ fecha }: Sesion, copia: Alumno[], marcas: Marcas): boolean =>
  fecha < hoy() && !copia.some(({ id, estado }) => estado ?? marcas[id]);

/** Tells whether a copy may have last year's pupils. One of the day itself has not: classes may begin before their school year. */
const esDeOtroCiclo = ({ clase: { inicioDeCiclo }, fecha }: Sesion, copia: Alumno[]): boolean =>
  copia.some(({ listaDel }) => listaDel < inicioDeCiclo && listaDel < fecha);

/** Opens the class with the device's copy of its list, and tells whether there is one. */
async function abrirConCopia(sesion: Sesion, { enCola, desde }: Pendiente): Promise<boolean> {
  const copia = await alumnosGuardados(sesion);
  if (!copia || esDeOtroCiclo(sesion, copia)) return false;
  if (leFaltanSusMarcas(sesion, copia, enCola)) return false;
  if (!sigueAbierta(sesion) || state.alumnos.length > 0) return true;
  const apuntada = abrirSinServidor(sesion, desde);
  ponerAlumnos(sesion, porNumeroDeLista(copia), enCola);
  if (diaDeListaVieja()) decirSiEsVieja(sesion, true);
  await apuntada;
  return true;
}

/** After this time a list that did not come is asked for again. */
const OTRA_VEZ_MS = 10_000;

let otraVez: ReturnType<typeof setTimeout> | undefined;

/** Shows whether the list on the screen is old: others may have marked students since. */
function decirSiEsVieja(sesion: Sesion, esVieja: boolean): void {
  if (!sigueAbierta(sesion)) return;
  clearTimeout(otraVez);
  if (esVieja !== state.listaVieja) cambiar().listaVieja = esVieja;
  if (esVieja) otraVez = setTimeout(() => sigueAbierta(sesion) && cargarAlumnos({ sigueComoEsta: true }), OTRA_VEZ_MS);
}

/** After this time without an answer the class opens with the device's copy. */
const PACIENCIA_MS = 3000;

/**
 * Loads the open class: its students, their marks, and whether it takes marks. Tells whether the server answered. Without an
 * answer a class that shows nobody yet opens with the device's copy.
 */
export async function cargarAlumnos(carga: Carga = {}): Promise<boolean> {
  const sesion = sesionAbierta();
  if (!sesion) return false;
  sesion.listasEnCamino += 1;
  const { listaALaVista } = sesion;
  const abreSinRed = sinConexion() && !state.alumnos.length; // the class itself says so
  try {
    const respondio = await cargar(sesion, carga);
    const sigueLaMisma = state.alumnos.length > 0 && sesion.listaALaVista === listaALaVista;
    decirSiEsVieja(sesion, !respondio && sigueLaMisma && (!abreSinRed || diaDeListaVieja() !== ''));
    return respondio;
  } finally {
    sesion.listasEnCamino -= 1;
  }
}

async function cargar(sesion: Sesion, carga: Carga): Promise<boolean> {
  const estaALaVista = state.alumnos.length > 0;
  if (!estaALaVista) quedarSinAlumnos(cargando(8, 'Cargando alumnos...'));
  const momento = Date.now();
  const pedida = ++sesion.listasPedidas;
  const pendiente = await leerPendiente(sesion);
  if (sinConexion() && (estaALaVista || (await abrirConCopia(sesion, pendiente)))) return false;
  if (pendiente.desde) void window.TesmorOffline?.sincronizar();
  const espera = setTimeout(() => void abrirConCopia(sesion, pendiente), PACIENCIA_MS);
  try {
    const lista = await pedirLista(sesion).finally(() => clearTimeout(espera));
    // Marks that were made while the class was still open count.
    if (!lista?.activacion?.clase_activa) await guardarTodo();
    if (!sigueAbierta(sesion)) return false;
    if (pedida < sesion.listaALaVista) return true;
    sesion.listaALaVista = pedida;
    if (!lista) mostrarClaseSinLista();
    else {
      const marcas = { ...pendiente.enCola, ...guardadasDesde(sesion, momento) };
      const yaSeTomaba = !estaALaVista && sesion.guardadas.size > 0;
      const { desde } = pendiente;
      const seAbrioAqui = (desde || yaSeTomaba) && !empezo(lista.activacion);
      if (seAbrioAqui || pedida <= sesion.listaAntesDelCambio) lista.activacion = comoQuedoAqui(sesion, desde);
      else if (!desde && state.estadoActivacion?.es_offline) await olvidarApertura(sesion);
      mostrarLista(sesion, carga.sigueComoEsta || yaSeTomaba ? comoEstanAqui(lista) : lista, marcas, carga);
    }
    return true;
  } catch (error) {
    console.warn('[Pase de lista] Alumnos sin respuesta del servidor:', error);
    const esDeOtro = error instanceof PeticionRechazada && error.estado === 403;
    if (esDeOtro) momentos.seNiegaLaClase.ocurre();
    if (!estaALaVista && !(await abrirConCopia(sesion, pendiente)) && sigueAbierta(sesion)) mostrarFallo(error);
    if (esDeOtro && !pendiente.desde) await olvidarApertura(sesion);
    return false;
  }
}

let presenciasPedidas = 0;
/** Number of the last question about the gate whose answer shows. Older answers may come after it. */
let presenciaALaVista = 0;

/** Loads who has come through the school's gate, and tells whether the server answered. Else that of the list stays. */
export async function cargarPresenciaPlantel(): Promise<boolean> {
  const sesion = sesionAbierta();
  if (!sesion) return false;
  const pedida = ++presenciasPedidas;
  try {
    const presencia = await pedirPresencia(sesion);
    if (!sigueAbierta(sesion)) return false;
    if (pedida < presenciaALaVista) return true;
    presenciaALaVista = pedida;
    cambiar().presenciaPlantel = presencia;
    return true;
  } catch (error) {
    console.warn('[Pase de lista] Accesos al plantel sin respuesta:', error);
    return false;
  }
}
