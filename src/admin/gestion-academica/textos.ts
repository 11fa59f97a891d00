import type { Catalogo } from '../comun/datos/estructura';

interface Textos {
  /** Word for a single one: "grado". */
  uno: string;
  /** Labels of the two fields that all three have, each with an example. */
  codigo: [etiqueta: string, ejemplo: string];
  nombre: [etiqueta: string, ejemplo: string];
  /** Texts where there is none yet, with the button that adds the first one. */
  ninguno: { title: string; description: string; actionText: string };
}

export const CATALOGOS: Record<Catalogo, Textos> = {
  grados: {
    uno: 'grado',
    codigo: ['ID del Grado *', 'Ej: 1SEM'],
    nombre: ['Nombre *', 'Ej: Primer Semestre'],
    ninguno: {
      title: 'Sin grados académicos',
      description: 'Aún no se han configurado los grados o semestres del plan de estudios.',
      actionText: 'Agregar grado',
    },
  },
  grupos: {
    uno: 'grupo',
    codigo: ['ID del grupo *', 'Ej: A'],
    nombre: ['Nombre del Grupo *', 'Ej: Grupo A'],
    ninguno: {
      title: 'Sin grupos registrados',
      description: 'Aún no se han creado grupos o secciones académicas en el plantel.',
      actionText: 'Crear Grupo',
    },
  },
  turnos: {
    uno: 'turno',
    codigo: ['ID del turno *', 'Ej: MAT'],
    nombre: ['Nombre del turno *', 'Ej: Matutino'],
    ninguno: {
      title: 'Sin turnos configurados',
      description: 'No se encontraron turnos escolares (Matutino, Vespertino, etc.).',
      actionText: 'Nuevo Turno',
    },
  },
};

export const NIVELES = [
  ['BACHILLERATO', 'Bachillerato'],
  ['PREPARATORIA', 'Preparatoria'],
  ['TECNICO', 'Técnico / Tecnológico'],
  ['LICENCIATURA', 'Licenciatura / Universidad'],
  ['SECUNDARIA', 'Secundaria'],
  ['OTRO', 'Otro'],
] as const;

export const REGIMENES = [
  ['SEMESTRE', 'Semestre'],
  ['CUATRIMESTRE', 'Cuatrimestre'],
  ['TRIMESTRE', 'Trimestre'],
  ['BIMESTRE', 'Bimestre'],
  ['ANUAL', 'Anual'],
] as const;
