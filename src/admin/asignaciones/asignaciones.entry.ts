import { botonPorId, estaAbierto, porId } from '../../runtime/elementos';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { redibujar } from '../../runtime/listas/cargar-en';
import { ofrecerCatalogos } from '../comun/catalogos';
import { prepararEstadisticas } from './cifras';
import { prepararDetalle } from './detalle';
import { abrirModalNuevaAsignacion, EDITOR, prepararEditor } from './editor/editor';
import { exportarExcelAsignaciones } from './exportar';
import { prepararFiltros } from './filtro';
import { cambiarHubTab, publicarFunciones } from './funciones';
import { asignaciones, cargarCiclos, completarOpciones } from './listas';
import { abrirModalMateriaRapida, prepararMateria } from './materias/alta';
import { prepararCatalogo } from './materias/catalogo';
import { prepararFichaDeMateria } from './materias/ficha';
import { abrirModalProfesorRapido, prepararProfesor } from './profesores/alta';
import { prepararDirectorio } from './profesores/directorio';
import { prepararVistas } from './vistas/vista';

/** Actions of the buttons in the page's own markup. */
const BOTONES = {
  'btn-exportar-excel-hub': exportarExcelAsignaciones,
  'btn-nueva-asignacion': () => abrirModalNuevaAsignacion(),
  'btn-nuevo-profesor-hub': abrirModalProfesorRapido,
  'btn-inline-nuevo-profesor': abrirModalProfesorRapido,
  'btn-nueva-materia-hub': abrirModalMateriaRapida,
  'btn-inline-nueva-materia': abrirModalMateriaRapida,
};

/** Opens the tab that a link names, or the editor for its teacher or subject. */
async function seguirEnlace(): Promise<void> {
  const enlace = new URLSearchParams(location.search);
  cambiarHubTab(enlace.get('tab'));
  const [profesor, materia] = [enlace.get('profesor'), enlace.get('materia')];
  if (!profesor && !materia) return;
  await completarOpciones();
  if (!estaAbierto(EDITOR)) await abrirModalNuevaAsignacion(profesor ?? '', materia ?? '');
}

iniciarPantalla(() => {
  prepararEstadisticas();
  prepararFiltros();
  prepararEditor();
  prepararDetalle();
  prepararProfesor();
  prepararMateria();
  prepararFichaDeMateria();
  for (const [id, alPulsar] of Object.entries(BOTONES)) botonPorId(id).addEventListener('click', alPulsar);
  asignaciones.alLlegar(() => {
    for (const id of ['directorio-profesores', 'catalogo-materias']) redibujar(porId(id));
  });
  publicarFunciones();

  prepararDirectorio();
  prepararCatalogo();
  void cargarCiclos();
  return Promise.all([prepararVistas(), ofrecerCatalogos(), seguirEnlace()]);
});
