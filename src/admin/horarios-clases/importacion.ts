import { html } from 'lit-html';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import type { Fila } from '../comun/datos/importacion-horarios';
import { CAMPO_DIA, CAMPO_GRUPO, type Campo, valorDe } from '../comun/horarios/importar/borrador';
import type { Importacion } from '../comun/horarios/importar/tipos';
import { descargarSemana } from './plantilla';
import { revisar } from './relevo';

const detectado = (miembro: string) => (fila: Fila) => `Texto detectado: ${fila[miembro] || '--'}`;

const MATERIA: Campo = {
  nombre: 'idMateria',
  etiqueta: 'Materia',
  tipo: 'eleccion',
  opciones: 'materias',
  ninguna: 'Seleccione materia...',
  siFalta: 'sin materia asignada. Por favor selecciónala o descarta la fila.',
  nota: detectado('materiaTexto'),
};

/** Field for the teacher, which may stay empty: a class may wait for one. */
const DOCENTE: Campo = {
  nombre: 'idProfesor',
  etiqueta: 'Docente',
  tipo: 'eleccion',
  opciones: 'profesores',
  ninguna: 'Seleccione docente...',
  nota: detectado('profesorTexto'),
};

const hora = (nombre: string, etiqueta: string): Campo => ({
  nombre,
  etiqueta,
  tipo: 'hora',
  siFalta: `sin hora de ${etiqueta.toLowerCase()}. Por favor escríbela o descarta la fila.`,
});

/** Fields in which a row keeps the names of what was chosen. */
const NOMBRES: Record<string, string> = {
  idMateria: 'materiaNombre',
  idProfesor: 'profesorNombre',
  idGrupo: 'grupoNombre',
};

/** Judges a row after a correction. Until the server judges it again, this takes the place of what it said. */
function juzgar(fila: Fila): Fila {
  if (!valorDe(fila, MATERIA))
    return { ...fila, estadoValidacion: 'conflicto', advertencias: ['Materia pendiente de selección'] };
  if (!valorDe(fila, DOCENTE))
    return { ...fila, estadoValidacion: 'advertencia', advertencias: ['Docente pendiente de selección'] };
  return { ...fila, estadoValidacion: 'valido', advertencias: [] };
}

/** Takes a correction. The name is kept beside the id, and another subject or teacher has the row judged anew. */
function corregir(fila: Fila, campo: Campo, nombre?: string): Fila {
  const miembro = NOMBRES[campo.nombre];
  const conNombre = miembro && nombre ? { ...fila, [miembro]: nombre } : fila;
  return campo === MATERIA || campo === DOCENTE ? juzgar(conNombre) : conNombre;
}

const ESTADOS = {
  valido: ['Válido', 'ok'],
  advertencia: ['Advertencia', 'warn'],
  conflicto: ['Conflicto', 'bad'],
} as const;

type Estado = keyof typeof ESTADOS;

const estadoDe = ({ estadoValidacion }: Fila): Estado =>
  estadoValidacion === 'valido' || estadoValidacion === 'advertencia' ? estadoValidacion : 'conflicto';

const notasDe = ({ advertencias }: Fila) => (Array.isArray(advertencias) ? advertencias.join(' ') : '');

export function contarEstados(filas: readonly Fila[]): string[] {
  const con = (estado: Estado) => filas.filter((fila) => estadoDe(fila) === estado).length;
  return [
    `${filas.length} detectados`,
    `${con('valido')} válidos`,
    `${con('advertencia')} advertencias`,
    `${con('conflicto')} conflictos`,
  ];
}

const TONOS = ['info', 'ok', 'warn', 'bad'] as const;

export const IMPORTACION: Importacion = {
  semana: 'horarios-clases',
  invitacion: 'Haz clic o arrastra aquí tu horario (Excel, PDF o imagen)',
  plantilla: { texto: 'Descargar plantilla de horarios (.xlsx)', descargar: descargarSemana },
  leyendo: [
    'Digitalizando y reconciliando información...',
    'La IA está extrayendo celdas y cruzando asignaturas, docentes y grupos contra Tesmor.',
  ],
  columnas: [
    { titulo: 'Día', campos: [CAMPO_DIA] },
    { titulo: 'Materia', campos: [MATERIA] },
    { titulo: 'Docente', campos: [DOCENTE] },
    { titulo: 'Grupo', campos: [CAMPO_GRUPO] },
    { titulo: 'Horario (inicio - fin)', campos: [hora('horaInicio', 'Inicio'), hora('horaFin', 'Fin')] },
    { titulo: 'Aula', campos: [{ nombre: 'aula', etiqueta: 'Aula', tipo: 'texto' }] },
  ],
  estado(fila) {
    const [nombre, tono] = ESTADOS[estadoDe(fila)];
    const notas = notasDe(fila);
    return html`<div>${insignia(nombre, tono)}${notas && html`<small class="block">${notas}</small>`}</div>`;
  },
  alCorregir: corregir,
  resumen: (filas) => html`
    <p class="mb-3 flex flex-wrap items-center gap-x-3 gap-y-1"><strong>Resultados del análisis:</strong>
      ${contarEstados(filas).map((cuenta, lugar) => insignia(cuenta, TONOS[lugar]))}
      <span class="text-sm text-ink-2">Revisa y edita las filas antes de autorizar</span></p>
    <p class="tesmor-notice mb-3">${icono('info')}<span class="grow"><b>Control directivo previo obligatorio:</b>
      Puedes cambiar directamente las materias, docentes o grupos detectados desde las listas desplegables. Si falta una asignación profesor-materia, el sistema la creará de manera transparente.</span></p>`,
  vacio: 'No hay horarios en el borrador para implementar',
  revisar,
  mientras: 'Implementando en Tesmor...',
  siSeNiega: 'Error al implementar el lote',
  hecho: {
    titulo: '¡Implementación exitosa!',
    texto: (cuantos) => `Se programaron exitosamente ${cuantos} horarios de clase.`,
  },
};
