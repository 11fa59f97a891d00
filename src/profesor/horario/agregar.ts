import { prepararPanel } from '../../runtime/dialogos/panel';
import { porId } from '../../runtime/elementos';
import { type Datos, llenarFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { type Asignacion, agregarClase, pedirAsignaciones } from '../comun/datos/cambios-de-horario';
import { textoGradoYGrupo } from '../comun/datos/clases';
import { advertir, cambiar, sonHorasValidas } from './avisos';

const panel = () => prepararPanel('modal-agregar-clase');

let asignaciones: Asignacion[] = [];

function ofrecer(ninguna: string): void {
  const opciones = asignaciones.map(
    (una) => new Option(`${una.materia} — Grupo: ${textoGradoYGrupo(una)} (${una.turno || 'Sin turno'})`, una.id),
  );
  porId('agregar-asignacion').replaceChildren(...(opciones.length ? opciones : [new Option(ninguna, '')]));
}

let ultimaPregunta = {};

async function cargarAsignaciones(): Promise<void> {
  const pregunta = {};
  ultimaPregunta = pregunta;
  asignaciones = [];
  ofrecer('Cargando asignaciones docentes...');
  let siNoHay = 'No tienes asignaciones docentes activas';
  const llegadas = await pedirAsignaciones().catch((error) => {
    console.warn('[Horario] Asignaciones sin cargar:', error);
    siNoHay = 'Error al cargar asignaciones';
    return [];
  });
  if (pregunta !== ultimaPregunta) return;
  asignaciones = llegadas;
  ofrecer(siNoHay);
}

/** Opens the form for a new class. What the teacher fills in while the assignments load stays. */
export async function abrirModalAgregar(): Promise<void> {
  llenarFormulario('form-agregar-clase', { dia: 'Lunes', horaInicio: '08:00', horaFin: '09:00' });
  panel().abrir();
  await cargarAsignaciones();
}

export const cerrarModalAgregar = () => panel().cerrar();

const elegida = ({ idAsignacion }: Datos) => asignaciones.find(({ id }) => id === idAsignacion);

function revisar(datos: Datos): boolean {
  if (elegida(datos)) return sonHorasValidas(datos.horaInicio, datos.horaFin);
  void advertir('Asignatura requerida', 'Selecciona una materia y grupo asignado.');
  return false;
}

function agregar(datos: Datos): Promise<boolean> {
  const { idAsignacion = '', dia = '', horaInicio = '', horaFin = '', aula = '' } = datos;
  const asignacion = elegida(datos);
  return cambiar({
    pedir: () => agregarClase({ idAsignacion, idMateria: asignacion?.idMateria ?? '', dia, horaInicio, horaFin, aula }),
    quedaria: (una) =>
      una.dia === dia &&
      una.inicio === horaInicio &&
      una.fin === horaFin &&
      una.materia === asignacion?.materia &&
      textoGradoYGrupo(una) === textoGradoYGrupo(asignacion),
    conflicto: 'Conflicto al programar clase',
    cerrar: cerrarModalAgregar,
    hecho: 'Clase agregada exitosamente',
    texto:
      'La nueva clase se ha integrado a tu parrilla semanal y fue reportada a la Jefatura de Docentes para su monitoreo.',
  });
}

export const prepararAgregar = () =>
  prepararFormulario('form-agregar-clase', { mientras: 'Agregando...', antes: revisar, guardar: agregar });
