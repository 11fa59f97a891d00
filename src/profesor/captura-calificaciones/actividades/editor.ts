import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { prepararFicha } from '../../../runtime/dialogos/ficha';
import { campo, escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearFechaInput, hoy } from '../../../runtime/formato/fecha';
import { type Datos, ponerEnFormulario } from '../../../runtime/formulario/campos';
import { ofrecer } from '../../../runtime/formulario/opciones';
import { idDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { leerPuntos } from '../../comun/calificacion';
import {
  type Actividad,
  type ActividadEscrita,
  borrarActividad,
  guardarActividad,
} from '../../comun/datos/calificaciones/actividades';
import { sumarDias } from '../../comun/horas';
import { cargarDatosDeGrupo, conClase } from '../clases/carga';
import { type ClaseCargada, claseCargada, esLaMisma } from '../clases/clase-cargada';
import { eleccion } from '../clases/eleccion';
import { lugarDe, ponerApuntes } from '../sin-guardar/en-dispositivo';
import { masParecida, plantillaDe } from './plantillas';

/** The class for which the editor is open. */
let clase: ClaseCargada;

const enDias = (dias: number) => formatearFechaInput(sumarDias(enLaEscuela(), dias));

const nueva = (): Partial<Actividad> => ({
  valorMaximo: 100,
  fechaAsignacion: hoy(),
  fechaEntrega: enDias(4),
  penalizacionTardia: 10,
  esVisibleAlumno: true,
});

interface Opcion {
  id?: number;
  nombre: string;
}

/** Offers these options, and the activity's own one even if the list did not load: else a save would change it. */
function ofrecerCon(lista: string, opciones: Opcion[], suya: Opcion): void {
  const faltaLaSuya = suya.id !== undefined && !opciones.some(({ id }) => id === suya.id);
  ofrecer(
    porId(lista, HTMLSelectElement),
    [...opciones, ...(faltaLaSuya ? [suya] : [])].map(({ id, nombre }) => ({ id: String(id), nombre })),
  );
}

function ofrecerOpciones({ idTipo, tipo = '', idCriterio, criterio = '' }: Partial<Actividad>): void {
  ofrecerCon(
    'actividad-tipo',
    eleccion.catalogos.tipos.map((uno) => ({ id: uno.id, nombre: uno.nombre })),
    { id: idTipo, nombre: tipo || 'Tipo actual' },
  );
  ofrecerCon(
    'actividad-criterio',
    clase.criterios.map((uno) => ({ id: uno.id, nombre: `${uno.nombre} (${uno.porcentaje}%)` })),
    { id: idCriterio, nombre: criterio || 'Criterio actual' },
  );
}

/** Opens the editor for an activity of the loaded class, or of the one named; without an id, for a new one. */
export function abrirEditor(idActividad?: string, suya?: ClaseCargada) {
  const abrir = (de: ClaseCargada) => {
    clase = de;
    const actividad = clase.actividades.find(({ id }) => id === idActividad);
    ofrecerOpciones(actividad ?? {});
    return ficha.abrir(
      actividad
        ? {
            ...actividad,
            fechaAsignacion: formatearFechaInput(actividad.fechaAsignacion),
            fechaEntrega: formatearFechaInput(actividad.fechaEntrega),
          }
        : nueva(),
    );
  };
  return suya && !esLaMisma(claseCargada(), suya) ? abrir(suya) : conClase(abrir)();
}

/** Shows the penalty if late work is accepted, else hides it. A wrong number would block the save unseen, and is emptied. */
function mostrarPenalizacion(): void {
  const seAcepta = campo('actividad-tardia').checked;
  const penalizacion = campo('actividad-penalizacion');
  if (!seAcepta && !penalizacion.validity.valid) penalizacion.value = '';
  mostrar(seAcepta, 'caja-penalizacion');
}

/** Fills the editor from a template, opening it if need be. The name is selected, for the teacher to complete. */
export async function aplicarPlantilla(clave?: string): Promise<void> {
  if (!estaAbierto('modal-actividad')) await abrirEditor();
  if (!estaAbierto('modal-actividad')) return;
  const plantilla = plantillaDe(clave);
  const tipo = masParecida(plantilla.tipo, eleccion.catalogos.tipos);
  const criterio = masParecida(plantilla.criterio, clase.criterios);
  ponerEnFormulario('modal-actividad-datos', {
    nombre: plantilla.nombre,
    ...(tipo && { idTipo: tipo.id }),
    ...(criterio && { idCriterio: criterio.id }),
    valorMaximo: plantilla.valor,
    fechaAsignacion: hoy(),
    fechaEntrega: enDias(plantilla.dias),
    permiteEntregaTardia: plantilla.tardia,
    penalizacionTardia: plantilla.penalizacion,
    esVisibleAlumno: true,
    descripcion: plantilla.descripcion,
    instrucciones: plantilla.instrucciones,
  });
  mostrarPenalizacion();
  campo('actividad-nombre').focus();
  campo('actividad-nombre').select();
}

const leerEscrita = (datos: Datos): ActividadEscrita => ({
  nombre: datos.nombre ?? '',
  descripcion: datos.descripcion ?? '',
  instrucciones: datos.instrucciones ?? '',
  idTipo: Number(datos.idTipo) || undefined,
  idCriterio: Number(datos.idCriterio) || undefined,
  valorMaximo: leerPuntos(datos.valorMaximo ?? '') || 100,
  fechaAsignacion: datos.fechaAsignacion ?? '',
  fechaEntrega: datos.fechaEntrega ?? '',
  permiteEntregaTardia: Boolean(datos.permiteEntregaTardia),
  penalizacionTardia: leerPuntos(datos.penalizacionTardia ?? '') ?? 0,
  esVisibleAlumno: Boolean(datos.esVisibleAlumno),
});

const recargar = () => cargarDatosDeGrupo({ enSilencio: true });

export async function eliminarActividad(id: string): Promise<void> {
  const clase = claseCargada();
  const actividad = clase?.actividades.find(({ id: idActividad }) => idActividad === id);
  if (!clase || !actividad) return;
  await preguntarYHacer({
    titulo: '¿Eliminar actividad?',
    texto: 'Esta acción no se puede deshacer.',
    confirmar: 'Sí, eliminar',
    tono: 'peligro',
    hacer: () => borrarActividad(actividad),
    hecho: 'Actividad eliminada',
    alTerminar() {
      ponerApuntes(lugarDe(clase, id), {});
      return recargar();
    },
  });
}

/** The editor's form. A new activity has no id yet. */
const ficha = prepararFicha<Partial<Actividad>>('modal-actividad', {
  titulo: (una) => (una?.id ? 'Editar actividad' : 'Nueva actividad'),
  alAbrir(una) {
    escribir('btn-guardar-actividad', una?.id ? 'Guardar cambios' : 'Crear actividad');
    mostrarPenalizacion();
  },
  async guardar(datos, una) {
    await guardarActividad(una?.id, leerEscrita(datos), clase, idDelProfesor());
    return una?.id ? 'Actividad actualizada exitosamente' : 'Actividad creada exitosamente';
  },
  alGuardar: recargar,
});
campo('actividad-tardia').addEventListener('change', mostrarPenalizacion);
