import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import type { prepararCatalogo } from './catalogo';
import { abrirFichaAlumno, enlaceAlChat } from './ficha';
import { cambiarGrupoTutorado } from './panel';
import { alumnoDelGrupo } from './tabla';

type Id = string | number;

const filtrar = (id: string) => () => void porId(id).dispatchEvent(new Event('change'));

const funciones = (catalogo: ReturnType<typeof prepararCatalogo>) => ({
  cambiarGrupoTutorado,
  filtrarAlumnosTabla: filtrar('filtros'),
  filtrarAlumnosPorRiesgo: filtrar('filtros'),
  abrirFichaAlumno(id: Id) {
    const alumno = alumnoDelGrupo(id);
    if (alumno) abrirFichaAlumno(alumno);
  },
  cerrarFichaAlumno: () => prepararPanel('ficha').cerrar(),
  irAChatConTutor: (idTutor: Id, idAlumnado: Id) =>
    location.assign(enlaceAlChat({ idTutor: String(idTutor), id: String(idAlumnado) })),
  abrirModalSeleccionarGrupo: catalogo.abrir,
  cerrarModalSeleccionarGrupo: catalogo.cerrar,
  cargarCatalogoGruposActivos: catalogo.cargar,
  filtrarCatalogoGrupos: filtrar('catalogo-filtros'),
  ejecutarSeleccionPorIndice: catalogo.tomar,
  desvincularMiGrupoTutorado: catalogo.dejar,
});

export type FuncionesDeTutorados = ReturnType<typeof funciones>;

export const publicarFunciones = (catalogo: ReturnType<typeof prepararCatalogo>): void =>
  void Object.assign(window, funciones(catalogo));
