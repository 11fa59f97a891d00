import { preguntarYHacer } from '../../../runtime/avisos/gestion';
import { type Ficha, prepararFicha } from '../../../runtime/dialogos/ficha';
import { campo, escribir, estaAbierto, mostrar, porId } from '../../../runtime/elementos';
import { formatearFechaInput } from '../../../runtime/formato/fecha';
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
import { hoy, sumarDias } from '../../comun/horas';
import { cargarDatosDeGrupo, conClase } from '../clases/carga';
import { type ClaseCargada, claseCargada } from '../clases/clase-cargada';
import { eleccion } from '../clases/eleccion';
import { lugarDe, ponerApuntes } from '../sin-guardar/en-dispositivo';
import { masParecida, plantillaDe } from './plantillas';

/** The class for which the editor is open. */
let clase: ClaseCargada;
/** The editor's form. A new activity has no id yet. */
let ficha: Ficha<Partial<Actividad>>;

const enDias = (dias: number) => formatearFechaInput(sumarDias(new Date(), dias));

const nueva = (): Partial<Actividad> => ({
  Valor_Maximo: 100,
  Fecha_Asignacion: hoy(),
  Fecha_Entrega: enDias(4),
  Penalizacion_Tardia: 10,
  Es_Visible_Alumno: true,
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

function ofrecerOpciones({ Id_Tipo, Tipo_Nombre = '', Id_Criterio, Criterio_Nombre = '' }: Partial<Actividad>): void {
  ofrecerCon(
    'actividad-tipo',
    eleccion.catalogos.tipos.map((uno) => ({ id: uno.Id_Tipo, nombre: uno.Nombre })),
    { id: Id_Tipo, nombre: Tipo_Nombre || 'Tipo actual' },
  );
  ofrecerCon(
    'actividad-criterio',
    clase.criterios.map((uno) => ({ id: uno.Id_Criterio, nombre: `${uno.Nombre} (${uno.Porcentaje}%)` })),
    { id: Id_Criterio, nombre: Criterio_Nombre || 'Criterio actual' },
  );
}

/** Opens the editor for an activity of the loaded class; without an id, for a new one. */
export const abrirEditor = (idActividad?: string) =>
  conClase((cargada) => {
    clase = cargada;
    const actividad = cargada.actividades.find(({ Id_Actividad }) => Id_Actividad === idActividad);
    ofrecerOpciones(actividad ?? {});
    return ficha.abrir(
      actividad
        ? {
            ...actividad,
            Fecha_Asignacion: formatearFechaInput(actividad.Fecha_Asignacion),
            Fecha_Entrega: formatearFechaInput(actividad.Fecha_Entrega),
          }
        : nueva(),
    );
  })();

/** Shows the penalty if late work is accepted, else hides it. A wrong number would block the save unseen, and is emptied. */
function mostrarPenalizacion(): void {
  const seAcepta = campo('actividad-tardia').checked;
  const penalizacion = campo('actividad-penalizacion');
  if (!seAcepta && !penalizacion.validity.valid) penalizacion.value = '';
  mostrar(seAcepta, 'caja-penalizacion');
}

/** Fills the editor from a template, opening it if need be. The name is selected, for the teacher to complete. */
async function aplicarPlantilla(clave?: string): Promise<void> {
  if (!estaAbierto('modal-actividad')) await abrirEditor();
  if (!estaAbierto('modal-actividad')) return;
  const plantilla = plantillaDe(clave);
  const tipo = masParecida(plantilla.tipo, eleccion.catalogos.tipos);
  const criterio = masParecida(plantilla.criterio, clase.criterios);
  ponerEnFormulario('modal-actividad-datos', {
    Nombre: plantilla.nombre,
    ...(tipo && { Id_Tipo: tipo.Id_Tipo }),
    ...(criterio && { Id_Criterio: criterio.Id_Criterio }),
    Valor_Maximo: plantilla.valor,
    Fecha_Asignacion: hoy(),
    Fecha_Entrega: enDias(plantilla.dias),
    Permite_Entrega_Tardia: plantilla.tardia,
    Penalizacion_Tardia: plantilla.penalizacion,
    Es_Visible_Alumno: true,
    Descripcion: plantilla.descripcion,
    Instrucciones: plantilla.instrucciones,
  });
  mostrarPenalizacion();
  campo('actividad-nombre').focus();
  campo('actividad-nombre').select();
}

const leerEscrita = (datos: Datos): ActividadEscrita => ({
  Nombre: datos.Nombre ?? '',
  Descripcion: datos.Descripcion ?? '',
  Instrucciones: datos.Instrucciones ?? '',
  Id_Tipo: Number(datos.Id_Tipo) || undefined,
  Id_Criterio: Number(datos.Id_Criterio) || undefined,
  Valor_Maximo: leerPuntos(datos.Valor_Maximo ?? '') || 100,
  Fecha_Asignacion: datos.Fecha_Asignacion ?? '',
  Fecha_Entrega: datos.Fecha_Entrega ?? '',
  Permite_Entrega_Tardia: Boolean(datos.Permite_Entrega_Tardia),
  Penalizacion_Tardia: leerPuntos(datos.Penalizacion_Tardia ?? '') ?? 0,
  Es_Visible_Alumno: Boolean(datos.Es_Visible_Alumno),
});

const recargar = () => cargarDatosDeGrupo({ enSilencio: true });

export async function eliminarActividad(id: string): Promise<void> {
  const clase = claseCargada();
  const actividad = clase?.actividades.find(({ Id_Actividad }) => Id_Actividad === id);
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

export function prepararEditor(): void {
  ficha = prepararFicha('modal-actividad', {
    titulo: (una) => (una?.Id_Actividad ? 'Editar actividad' : 'Nueva actividad'),
    alAbrir(una) {
      escribir('btn-guardar-actividad', una?.Id_Actividad ? 'Guardar cambios' : 'Crear actividad');
      mostrarPenalizacion();
    },
    async guardar(datos, una) {
      await guardarActividad(una?.Id_Actividad, leerEscrita(datos), clase, idDelProfesor());
      return una?.Id_Actividad ? 'Actividad actualizada exitosamente' : 'Actividad creada exitosamente';
    },
    alGuardar: recargar,
  });
  campo('actividad-tardia').addEventListener('change', mostrarPenalizacion);
  porId('btn-nueva-actividad').addEventListener('click', () => abrirEditor());
  document.addEventListener('click', ({ target }) => {
    const boton = target instanceof Element && target.closest<HTMLElement>('[data-plantilla]');
    if (boton) void aplicarPlantilla(boton.dataset.plantilla);
  });
}
