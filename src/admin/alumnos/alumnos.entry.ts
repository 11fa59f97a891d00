import { conModulo } from '../../runtime/con-modulo';
import { botonPorId, estaAbierto } from '../../runtime/elementos';
import { cederElPaso } from '../../runtime/inicio/documento';
import { iniciarPantalla } from '../../runtime/inicio/iniciar-pantalla';
import { ofrecerCatalogos } from '../comun/catalogos';
import type { Expediente } from '../comun/datos/alumnos';
import { esperarPermisos, puede } from '../comun/permisos';
import { prepararExpediente } from './expediente/expediente';
import { exportarReporteExcel } from './exportar';
import { eliminar } from './ficha/eliminar';
import { prepararFormulario } from './ficha/formulario';
import { prepararReasignacion } from './ficha/reasignar';
import { prepararAlumnos } from './lista';
import { darDeBajaMarcados } from './lotes/baja';
import { prepararLotes } from './lotes/lotes';
import { retomarLista } from './regreso';
import { cargarResumen } from './resumen';

const importar = conModulo(
  () => import('./importar/importar'),
  ({ abrirImportacion }, alImportar: () => unknown) => abrirImportacion(alImportar),
);

/** Tells whether another page leads here for a new student. */
function pideNuevo(): boolean {
  const consulta = new URLSearchParams(location.search);
  return consulta.get('action') === 'nuevo' || ['1', 'true'].includes(consulta.get('nuevo') ?? '');
}

iniciarPantalla(async () => {
  /** Brings the register up to date after a change. The ticks go: they were meant for the list as it was. */
  const recargar = () => {
    lista.deseleccionar();
    void lista.recargar();
    void cargarResumen();
  };
  const formulario = prepararFormulario(recargar);
  const abrirLotes = prepararLotes({ marcados: () => lista.elegidas(), alTerminar: recargar });
  const lista = prepararAlumnos({
    promover: abrirLotes,
    darDeBaja: async (alumnos) => (await darDeBajaMarcados(alumnos)) && recargar(),
    reasignar: prepararReasignacion(recargar),
    verDetalles: prepararExpediente(),
    editar: formulario.editar,
    eliminar: (alumno: Expediente) => eliminar(alumno, recargar),
  });
  void retomarLista(lista.consultar);
  botonPorId('add-student-button').addEventListener('click', formulario.nuevo);
  botonPorId('import-excel-button').addEventListener('click', () => importar(recargar));
  botonPorId('btn-operaciones-lote').addEventListener('click', abrirLotes);
  botonPorId('btn-exportar-excel').addEventListener('click', exportarReporteExcel);
  await cederElPaso();
  void cargarResumen();
  void ofrecerCatalogos();
  if (!pideNuevo()) return;
  await esperarPermisos();
  if (puede('alumnos_agregar') && !estaAbierto('student-modal')) formulario.nuevo();
});
