/**
 * Holds the fixed data for a triage exercise: ten fictional student situations, each stored with
 * the support level and protocol that count as correct and the reason why. The three level codes
 * tie everything together, since a case's `nivelCorrecto` matches the `codigo` of one entry in the
 * level table, which supplies the texts to show. Nothing is computed here, so agreement between a
 * case's level, protocol and explanation rests on the literals themselves.
 */
export type Nivel = 'TIER1' | 'TIER2' | 'TIER3';

/**
 * Rows run from the broadest support to the most intensive. `letra` holds a digit as a string, so
 * a strict comparison with the number 1 fails. The annotation restricts `codigo` to `Nivel` but
 * doesn't demand a row for each one: a fourth level added to the union would compile without a row
 * here.
 */
export const NIVELES: readonly { codigo: Nivel; letra: string; etiqueta: string; nombre: string }[] = [
  { codigo: 'TIER1', letra: '1', etiqueta: 'Nivel 1: universal', nombre: 'Nivel 1 (universal)' },
  { codigo: 'TIER2', letra: '2', etiqueta: 'Nivel 2: focalizado', nombre: 'Nivel 2 (focalizado)' },
  { codigo: 'TIER3', letra: '3', etiqueta: 'Nivel 3: intensivo', nombre: 'Nivel 3 (intensivo)' },
];

/**
 * The level and the protocol are typed independently, so the compiler accepts TIER1 paired with
 * N3-B. In the data, the digit after the N matches the level: case 5 is TIER2 with N2-B.
 */
export interface CasoDeTriaje {
  /**
   * Runs from 1 to 10 in array order, one more than the index. The type doesn't check uniqueness.
   */
  id: number;
  /**
   * Also carries age and semester inside the same string; there are no separate fields for them.
   */
  nombre: string;
  /**
   * Gives the evidence without naming the level. An EWS score appears only in cases 3, 5, 6, 8 and
   * 9, so case 2 has to be judged from its 79% attendance and one failed subject.
   */
  situacion: string;
  /**
   * Level alone doesn't settle the protocol: cases 5 and 8 are both TIER2 with orange scores, yet
   * a work schedule leads to N2-B and one avoided class to N2-A.
   */
  nivelCorrecto: Nivel;
  /** Code of what the school does at that level; `justificacion` says it in words. */
  protocoloCorrecto: 'N1-A' | 'N2-A' | 'N2-B' | 'N3-A' | 'N3-B';
  /**
   * Reveals the answer and argues for both level and protocol, so changing either one means
   * rewriting this text too.
   */
  justificacion: string;
}

/**
 * Levels rotate 1, 2, 3 through the list, giving four TIER1 cases and three of each other level;
 * inserting or reordering cases breaks that rotation. `readonly` blocks adding or replacing
 * elements through this reference, but the fields of each case stay assignable.
 */
export const CASOS_TRIAJE: readonly CasoDeTriaje[] = [
  {
    id: 1,
    nombre: 'Alondra Peña Rivas (15 años • 1.er semestre)',
    situacion: 'Tiene 94% de asistencia y 8.6 de promedio. Se lleva bien con su grupo y participa cuando le preguntan.',
    nivelCorrecto: 'TIER1',
    protocoloCorrecto: 'N1-A',
    justificacion:
      'Su trayectoria es regular y le basta con lo que reciben todos: la tutoría grupal de cada semana. Darle más le quitaría ese tiempo a quien sí lo necesita.',
  },
  {
    id: 2,
    nombre: 'Kevin Zamora Tovar (16 años • 3.er semestre)',
    situacion:
      'Su asistencia bajó a 79%. Cada miércoles falta a la clase de Matemáticas, y reprobó el parcial de esa materia. En las demás va al corriente.',
    nivelCorrecto: 'TIER2',
    protocoloCorrecto: 'N2-A',
    justificacion:
      'Es una dificultad concreta y todavía pequeña. Un compañero tutor repasa con él los temas que perdió, y alguien media con su docente para que vuelva a la clase del miércoles.',
  },
  {
    id: 3,
    nombre: 'Itzel Bautista Luna (17 años • 5.to semestre)',
    situacion:
      'Lleva seis días seguidos sin registrar su entrada al plantel. Una amiga le contó a la orientadora que en su casa la golpean. Score EWS 92 (Rojo).',
    nivelCorrecto: 'TIER3',
    protocoloCorrecto: 'N3-A',
    justificacion:
      'Peligra su seguridad: hoy mismo se avisa a la Procuraduría de Protección, y el comité de permanencia se reúne antes de 48 horas. Trabajo social la busca en su domicilio, de acuerdo con esa autoridad y sin citar a quien podría ser el agresor.',
  },
  {
    id: 4,
    nombre: 'Diego Alcántara Solís (15 años • 1.er semestre)',
    situacion:
      'Tiene 93% de asistencia y 8.4 de promedio. Hace dos semanas lo cambiaron de grupo, y todavía habla poco con sus compañeros.',
    nivelCorrecto: 'TIER1',
    protocoloCorrecto: 'N1-A',
    justificacion:
      'Es natural estar callado después de un cambio, y no hay otras señales. La tutoría grupal de cada semana le da tiempo y compañeros; si en un mes sigue solo, se revisa de nuevo.',
  },
  {
    id: 5,
    nombre: 'Fátima Orozco Medina (17 años • 5.to semestre)',
    situacion:
      'Trabaja de noche en una taquería y llega tarde todos los días. Reprobó una materia. Score EWS 65 (Naranja).',
    nivelCorrecto: 'TIER2',
    protocoloCorrecto: 'N2-B',
    justificacion:
      'Viene a diario, y lo que falla es un horario. Un contrato de permanencia y corresponsabilidad le da tolerancia para llegar, reparte compromisos y pone metas a 15 días.',
  },
  {
    id: 6,
    nombre: 'Leonardo Cruz Barrera (16 años • 3.er semestre)',
    situacion:
      'Su asistencia es de 41% y se alejó de todos sus amigos. Ayer le escribió a una compañera que ya no quiere vivir. Score EWS 96 (Rojo).',
    nivelCorrecto: 'TIER3',
    protocoloCorrecto: 'N3-B',
    justificacion:
      'Es una emergencia de salud mental: no se le deja solo, se avisa a su familia y se le canaliza de inmediato, en privado, a servicios de salud. La escuela lo acompaña, pero no da el tratamiento.',
  },
  {
    id: 7,
    nombre: 'Jimena Duarte Ochoa (16 años • 3.er semestre)',
    situacion: 'Tiene 98% de asistencia y 9.3 de promedio. Los jueves coordina el club de robótica.',
    nivelCorrecto: 'TIER1',
    protocoloCorrecto: 'N1-A',
    justificacion:
      'Está integrada en lo académico y en lo social. Conserva la tutoría grupal de cada semana, como todos, y puede ser una buena compañera tutora.',
  },
  {
    id: 8,
    nombre: 'Ulises Carranza Vega (15 años • 1.er semestre)',
    situacion:
      'Entra al plantel casi todos los días, pero estuvo en 4 de las últimas 12 clases de Química. Dice que el profesor «ya lo agarró de bajada». Score EWS 68 (Naranja).',
    nivelCorrecto: 'TIER2',
    protocoloCorrecto: 'N2-A',
    justificacion:
      'Viene a la escuela y evita una sola clase: ahí está el problema. Un compañero tutor lo ayuda a ponerse al corriente y alguien media con su docente, antes de que empiece a faltar días completos.',
  },
  {
    id: 9,
    nombre: 'Marisol Pineda Rojas (17 años • 5.to semestre)',
    situacion:
      'Acumula nueve faltas seguidas sin justificar. Los tres teléfonos de su familia están fuera de servicio. Score EWS 95 (Rojo).',
    nivelCorrecto: 'TIER3',
    protocoloCorrecto: 'N3-A',
    justificacion:
      'Nadie sabe dónde está ni por qué falta. El comité de permanencia se convoca en reunión extraordinaria y trabajo social va a su domicilio: esperar a que alguien conteste es dejarla ir.',
  },
  {
    id: 10,
    nombre: 'Sebastián Nava Correa (15 años • 1.er semestre)',
    situacion:
      'Tiene 95% de asistencia y 8.1 de promedio. Faltó el lunes por una infección y trajo su justificante médico.',
    nivelCorrecto: 'TIER1',
    protocoloCorrecto: 'N1-A',
    justificacion:
      'Una falta con justificante no cambia una trayectoria regular, y su puntaje sigue en verde (<30). Le corresponde el apoyo preventivo de todos: la tutoría grupal de cada semana.',
  },
];
