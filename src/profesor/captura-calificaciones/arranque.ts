import { fallo } from '../../runtime/avisos/fallo';
import { prepararActividades } from './actividades/actividades';
import { cargarDatosDeGrupo, seguirEnviosDelDispositivo, soltarClase } from './clases/carga';
import { pedirCatalogos, SIN_CATALOGOS } from './clases/catalogos';
import { eleccion, estaCompleta, primeraEleccion } from './clases/eleccion';
import { dibujarFiltros, prepararFiltros } from './clases/filtros';
import { ponerEnLugarDeLasClases, renderizarTarjetasClases } from './clases/tarjetas';
import { prepararCriterios } from './criterios/criterios';
import { alDibujar, dibujar } from './dibujo';
import { prepararImportar } from './importar/importar';
import { abrirMinicursoSiSePide, prepararMinicurso } from './minicurso/minicurso';
import { prepararHerramientas } from './rapida/herramientas';
import { prepararGuardar } from './rapida/publicar';
import { actualizarEstadoPublicacion, actualizarKpis } from './rapida/resumen';
import { renderModoRapida } from './rapida/tabla';
import { prepararSabana } from './sabana/sabana';
import { cuidarBorradores } from './sin-guardar/salida';
import { ponerVista, prepararVistas } from './vistas/vistas';

function conectar(): void {
  prepararFiltros();
  prepararHerramientas();
  prepararGuardar();
  ponerVista('rapida', renderModoRapida);
  for (const parte of [dibujarFiltros, renderizarTarjetasClases, actualizarKpis, actualizarEstadoPublicacion])
    alDibujar(parte);
  prepararVistas();
  prepararActividades();
  prepararCriterios();
  prepararSabana();
  prepararImportar();
  prepararMinicurso();
  cuidarBorradores();
  seguirEnviosDelDispositivo();
}

/** Finds the running period and the teacher's first class, and puts it on the table. */
async function empezar(): Promise<void> {
  const catalogos = await pedirCatalogos();
  ponerEnLugarDeLasClases(catalogos ? undefined : fallo(SIN_CATALOGOS, empezar));
  if (catalogos) Object.assign(eleccion, { catalogos, filtros: primeraEleccion(catalogos) });
  if (estaCompleta(eleccion.filtros)) await cargarDatosDeGrupo();
  else soltarClase();
}

export async function arrancar(): Promise<void> {
  conectar();
  dibujar();
  await empezar();
  abrirMinicursoSiSePide();
}
