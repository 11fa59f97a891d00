import { fallo, salidaDe } from '../../runtime/avisos/fallo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { alVolverAVerla } from '../../runtime/inicio/al-volver';
import { reposo } from '../../runtime/inicio/reposo';
import type { Filtros } from '../comun/datos/calificaciones/clases';
import type { Catalogos } from '../comun/datos/calificaciones/copia';
import { prepararActividades } from './actividades/actividades';
import { traerCajon } from './actividades/apertura';
import { cargarDatosDeGrupo, estaCargando, seguirEnviosDelDispositivo, soltarClase } from './clases/carga';
import { catalogosGuardados, pedirCatalogos } from './clases/catalogos';
import { claseCargada, esLaMisma } from './clases/clase-cargada';
import { conSuPeriodo, eleccion, estaCompleta, primeraEleccion } from './clases/eleccion';
import { dibujarFiltros, prepararFiltros } from './clases/filtros';
import { dibujarClases, ponerEnLugarDeLasClases } from './clases/tarjetas';
import { prepararCriterios } from './criterios/criterios';
import { alDibujar, dibujar } from './dibujo';
import { prepararImportar } from './importar/apertura';
import { abrirMinicursoSiSePide, prepararMinicurso } from './minicurso/apertura';
import { prepararHerramientas, traerHerramientas } from './rapida/apertura';
import { dibujarPeriodoAnterior } from './rapida/periodo-anterior';
import { prepararGuardar } from './rapida/publicar';
import { actualizarEstadoPublicacion, actualizarKpis } from './rapida/resumen';
import { dibujarRapida } from './rapida/tabla';
import { prepararSabana } from './sabana/sabana';
import { seguirOtrasPestanas } from './sin-guardar/en-dispositivo';
import { cuidarBorradores } from './sin-guardar/salida';
import { ponerVista, prepararVistas } from './vistas/vistas';

function conectar(): void {
  prepararFiltros();
  prepararHerramientas();
  prepararGuardar();
  ponerVista('rapida', dibujarRapida);
  for (const parte of [
    dibujarFiltros,
    dibujarClases,
    dibujarPeriodoAnterior,
    actualizarKpis,
    actualizarEstadoPublicacion,
  ])
    alDibujar(parte);
  prepararVistas();
  prepararActividades();
  prepararCriterios();
  prepararSabana();
  prepararImportar();
  prepararMinicurso();
  cuidarBorradores();
  seguirOtrasPestanas(dibujar);
  seguirEnviosDelDispositivo();
}

const cambiaUnPeriodo = (antes: Catalogos, ahora: Catalogos) =>
  ahora.periodos.some(({ id, estado }) => antes.periodos.find((uno) => uno.id === id)?.estado !== estado);

/**
 * Gives the class to show with these catalogues: the teacher's choice, else the first one. Who has chosen a class alone means
 * the period that is graded now, though the device remembered the one before.
 */
function eleccionCon(catalogos: Catalogos): Filtros {
  const { filtros } = eleccion;
  const deAntes = primeraEleccion(eleccion.catalogos);
  const primera = primeraEleccion(catalogos);
  if (esLaMisma(filtros, deAntes)) return primera;
  const eligioPeriodo = filtros.idPeriodo !== deAntes.idPeriodo;
  return eligioPeriodo || !primera.idPeriodo ? filtros : conSuPeriodo(catalogos, primera, filtros);
}

/** Offers these classes and loads the first one of the running period, unless the teacher has chosen another by now. */
async function abrirPrimera(catalogos: Catalogos): Promise<void> {
  const elegida = eleccionCon(catalogos);
  const sigueIgual = !cambiaUnPeriodo(eleccion.catalogos, catalogos);
  ponerEnLugarDeLasClases();
  eleccion.catalogos = catalogos;
  if (esLaMisma(eleccion.filtros, elegida) && estaCompleta(elegida)) {
    // What a class lacks of the period before depends on whether the school still takes it.
    if (sigueIgual) return dibujar();
    return cargarDatosDeGrupo({ enSilencio: claseCargada() !== undefined });
  }
  eleccion.filtros = elegida;
  if (estaCompleta(elegida)) await cargarDatosDeGrupo();
  else soltarClase();
}

const SIN_CATALOGOS = 'Error al cargar datos del profesor';

function quedarseSinClases(motivo: unknown): void {
  mostrarNotificacion(SIN_CATALOGOS, 'error');
  ponerEnLugarDeLasClases(fallo(SIN_CATALOGOS, empezar, salidaDe(motivo)));
  soltarClase();
}

/** Opens the first class that the device remembers, while the list of all classes is still on its way. */
async function empezar(): Promise<void> {
  const guardados = await catalogosGuardados();
  const [catalogos] = await Promise.all([
    pedirCatalogos(guardados).catch(quedarseSinClases),
    guardados && abrirPrimera(guardados),
  ]);
  if (catalogos) await abrirPrimera(catalogos);
}

/** Brings what the device remembers, or nobody has told, up to date once the network is back. */
async function ponerseAlDia(): Promise<void> {
  if (!eleccion.catalogos.asignaciones.length) await empezar();
  else if (estaCompleta(eleccion.filtros) && claseCargada()?.deDispositivo !== false)
    await cargarDatosDeGrupo({ enSilencio: true });
}

/** Shows a teacher who comes back to the page what he has graded on another device meanwhile. */
const traerLoDeOtroDispositivo = () => claseCargada() && !estaCargando() && cargarDatosDeGrupo({ enSilencio: true });

/** Fetches the drawer and the tools, for a time without a network. */
const traerLoQueCalifica = () =>
  Promise.all([traerCajon(), traerHerramientas()]).catch((error) =>
    console.warn('[Calificaciones] Sin cajón ni herramientas por si falta la red:', error),
  );

export async function arrancar(): Promise<void> {
  conectar();
  addEventListener('online', ponerseAlDia);
  alVolverAVerla(traerLoDeOtroDispositivo);
  dibujar();
  await empezar();
  abrirMinicursoSiSePide();
  await reposo();
  await traerLoQueCalifica();
}
