// The device's copy of a teacher's gradebooks. Its records have the server's field names.
import { listaDe, type Registro } from '../../../../runtime/registro';
import { type Actividad, leerActividad, leerTipo, type TipoActividad } from './actividades';
import { type AlumnoCalificado, leerCalificado } from './alumnos';
import { type Asignacion, leerAsignacion, leerMateria, leerPeriodo, type Materia, type Periodo } from './clases';
import { type Criterio, leerCriterio } from './criterios';

/** The gradebook of one class in one period. */
export interface Libreta {
  actividades: Actividad[];
  criterios: Criterio[];
  alumnos: AlumnoCalificado[];
}

/** Gives a record the server's names for its fields. */
const conLosNombres =
  <Dato extends object>(nombres: Record<keyof Dato, string>) =>
  (dato: Dato): Registro =>
    Object.fromEntries(Object.entries(dato).map(([campo, valor]) => [nombres[campo as keyof Dato], valor]));

const copiarPeriodo = conLosNombres<Periodo>({
  id: 'Id_Periodo',
  idCiclo: 'Id_Ciclo',
  nombre: 'Nombre',
  inicio: 'Fecha_Inicio',
  fin: 'Fecha_Fin',
  estado: 'Estado',
});

const copiarTipo = conLosNombres<TipoActividad>({
  id: 'Id_Tipo',
  nombre: 'Nombre',
  descripcion: 'Descripcion',
  color: 'Color',
});

const copiarMateria = conLosNombres<Materia>({ id: 'Id_Materia', nombre: 'NomMat' });

const copiarAsignacion = conLosNombres<Asignacion>({
  idMateria: 'Id_Materia',
  materia: 'NomMat',
  clave: 'Clave',
  idGrado: 'Id_Grado',
  grado: 'NomGrado',
  idGrupo: 'Id_Grupo',
  grupo: 'Grupo',
  idCiclo: 'Id_Ciclo',
});

const copiarActividad = conLosNombres<Actividad>({
  id: 'Id_Actividad',
  nombre: 'Nombre',
  descripcion: 'Descripcion',
  instrucciones: 'Instrucciones',
  idTipo: 'Id_Tipo',
  tipo: 'Tipo_Nombre',
  idCriterio: 'Id_Criterio',
  criterio: 'Criterio_Nombre',
  valorMaximo: 'Valor_Maximo',
  fechaAsignacion: 'Fecha_Asignacion',
  fechaEntrega: 'Fecha_Entrega',
  permiteEntregaTardia: 'Permite_Entrega_Tardia',
  penalizacionTardia: 'Penalizacion_Tardia',
  esVisibleAlumno: 'Es_Visible_Alumno',
  estado: 'Estado',
  totalCalificaciones: 'Total_Calificaciones',
});

const copiarCriterio = conLosNombres<Criterio>({
  id: 'Id_Criterio',
  nombre: 'Nombre',
  porcentaje: 'Porcentaje',
  descripcion: 'Descripcion',
  esAsistencia: 'Es_Asistencia',
});

const copiarNota = conLosNombres<AlumnoCalificado['calificaciones'][number]>({
  idActividad: 'Id_Actividad',
  valor: 'Valor',
});

const copiarNotaDeOtroGrupo = conLosNombres<AlumnoCalificado['deOtroGrupo'][number]>({
  valor: 'Valor',
  maximo: 'Valor_Maximo',
});

const copiarFila = conLosNombres<AlumnoCalificado>({
  id: 'Id_Alumnado',
  nombre: 'Nombre_Completo',
  control: 'Nro_de_Control',
  final: 'Calificacion_Final',
  observaciones: 'Observaciones',
  calificaciones: 'calificaciones',
  deOtroGrupo: 'Notas_En_Otro_Grupo',
});

const copiarAlumno = (alumno: AlumnoCalificado): Registro => ({
  ...copiarFila(alumno),
  calificaciones: alumno.calificaciones.map(copiarNota),
  Notas_En_Otro_Grupo: alumno.deOtroGrupo.map(copiarNotaDeOtroGrupo),
});

export const copiarCatalogos = ({ periodos, tipos, materias, asignaciones }: Catalogos) => ({
  periodos: periodos.map(copiarPeriodo),
  tipos: tipos.map(copiarTipo),
  materias: materias.map(copiarMateria),
  asignaciones: asignaciones.map(copiarAsignacion),
});

export const leerCatalogos = (copia: Registro) => ({
  periodos: listaDe(copia.periodos, leerPeriodo),
  tipos: listaDe(copia.tipos, leerTipo),
  materias: listaDe(copia.materias, leerMateria),
  asignaciones: listaDe(copia.asignaciones, leerAsignacion),
});

/** What a teacher chooses a class from. */
export type Catalogos = ReturnType<typeof leerCatalogos>;

export const copiarLibreta = ({ actividades, criterios, alumnos }: Libreta) => ({
  actividades: actividades.map(copiarActividad),
  criterios: criterios.map(copiarCriterio),
  gradebookData: alumnos.map(copiarAlumno),
});

export const leerLibreta = (copia: Registro): Libreta => ({
  actividades: listaDe(copia.actividades, leerActividad),
  criterios: listaDe(copia.criterios, leerCriterio),
  alumnos: listaDe(copia.gradebookData, leerCalificado),
});
