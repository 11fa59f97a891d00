// Makes up lists as schools write them, out of the classes that their students are in.

interface Escuela {
  /**
   * Position here is what counts: a class keeps its grade as a number from 1 on, and its label is
   * looked up at that number less one.
   */
  grados: string[];
  grupos: string[];
  turnos: string[];
}

interface Clase {
  /** Place of its grade among those of the school, from 1 on. */
  grado: number;
  /**
   * Empty when `escribirOtraCosa` borrows a class for its grade alone, and so is `turno`.
   */
  grupo: string;
  turno: string;
}

interface ListaInventada {
  filas: string[][];
  escuela: Escuela;
  /** Class of each student, by his name: "Primero A Matutino". */
  clases: Map<string, string>;
}

/** Draws lots that are the same each time for the same number. */
function sortear(numero: number) {
  // The only state: each draw moves it on, so one draw more or less anywhere changes all that come
  // after it.
  let estado = numero;
  const azar = (): number => {
    // `| 0` wraps the sum to 32 bits, so the state stays an exact integer however many lots are
    // drawn.
    estado = (estado + 0x6d2b79f5) | 0;
    const mezcla = Math.imul(estado ^ (estado >>> 15), estado | 1);
    const otra = mezcla ^ (mezcla + Math.imul(mezcla ^ (mezcla >>> 7), mezcla | 61));
    // `>>> 0` makes the number unsigned before the division, so the result is from 0 up to, but
    // not including, 1.
    return ((otra ^ (otra >>> 14)) >>> 0) / 2 ** 32;
  };
  // Gives a whole number from 1 to `maximo`, both included: a draw of 0.5 with 6 gives 1 + 3 = 4.
  const hasta = (maximo: number): number => 1 + Math.floor(azar() * maximo);
  // Needs a list that is not empty: with none, the cast would hide an `undefined`.
  const uno = <T>(cosas: readonly T[]): T => cosas[hasta(cosas.length) - 1] as T;
  return { hasta, uno, aVeces: (parte: number): boolean => azar() < parte };
}

/**
 * These three lists are read by grade less one, so each needs an entry for all six semesters.
 */
const ABREVIADOS = ['1er', '2do', '3er', '4to', '5to', '6to'];
const ORDINALES = ['PRIMER', 'SEGUNDO', 'TERCER', 'CUARTO', 'QUINTO', 'SEXTO'];
const ROMANOS = ['I', 'II', 'III', 'IV', 'V', 'VI'];

/** Writes cells as a model has them for the first grade, "A" and "MATUTINO". In the model a bar parts them. */
function escribir(modelo: string, { grado, grupo, turno }: Clase): string[] {
  // The keys are the marks that models hold between angle brackets. For grade 2, group "B",
  // `<1er>` gives "2do" and `<PRIMER>` gives "SEGUNDO".
  const escritos: Record<string, string | undefined> = {
    ...{ 1: `${grado}`, '1er': ABREVIADOS[grado - 1], PRIMER: ORDINALES[grado - 1], I: ROMANOS[grado - 1] },
    ...{ A: grupo, MATUTINO: turno.toUpperCase(), M: turno[0] },
  };
  // Marks are filled in before the bars are cut: "GRADO:|<1>" for grade 3 gives the two cells
  // "GRADO:" and "3". A mark without a value leaves nothing behind.
  return modelo.replace(/<(\w+)>/g, (_, dato) => escritos[dato] ?? '').split('|');
}

const GRADO = [
  ...['<1>°', '<1>º', '<1>o.', '<1er>', '<1er>. GRADO', '<PRIMER> GRADO'],
  ...['GRADO: <1>°', 'Grado: <1>', 'GDO. <1>', 'GRADO:|<1>', 'GRADO|<1>°'],
];
const SEMESTRE = [
  ...['<1>°', 'SEMESTRE <1>', 'SEMESTRE: <I>', '<I> SEMESTRE', '<1er>. SEMESTRE', '<1er> SEM.', '<PRIMER> SEMESTRE'],
  ...['SEM: <1>', 'Semestre: <1>', 'SEMESTRE:|<1>', 'SEMESTRE|<I>'],
];
const GRUPO = ['GRUPO <A>', 'GRUPO: "<A>"', 'Grupo: <A>', 'GPO. <A>', 'GRUPO:|<A>', 'GRUPO|<A>'];
const TURNO = ['TURNO <MATUTINO>', '<MATUTINO>', 'T.<M>.', 'TURNO:|<MATUTINO>', 'TURNO|<MATUTINO>'];

/** Grade and group together, with letters and with numbers. */
const CON_LETRA = [
  ...['<1>° <A>', '<1>° "<A>"', '<1>-<A>', '<1><A>', 'GRUPO: <1>° <A>', '<PRIMER> GRADO GRUPO "<A>"'],
  ...['GRADO Y GRUPO: <1>° <A>', 'GRADO Y GRUPO:|<1>° <A>', 'LISTA DE ASISTENCIA <1>° <A>', 'ALUMNOS DEL <1>° <A>:'],
];
/**
 * For groups that are called by digits: "<1>0<A>" for grade 2 and group "3" gives "203".
 */
const CON_NUMERO = ['<1>0<A>', 'GRUPO <1>0<A>', 'GRUPO:|<1>0<A>', '<1>-<A>', '<1>° <A>', 'GRADO Y GRUPO: <1>°<A>'];
const DE_SEMESTRE = ['SEM. <1> GPO. <A>', 'SEM. <1>|GPO. <A>', 'SEM.|<1>|GPO.|<A>', '<1er> SEM. GPO. <A>'];

/** What else stands about the heads of groups: weeks, periods, subjects, teachers, counts, the school, and dates. */
const LO_DEMAS = [
  [
    ...['SEM 1|SEM 2|SEM 3', 'SEMANA 1|SEMANA 2', '1a SEMANA|2a SEMANA', 'SEM <1>', 'SEMANA: <1>'],
    ...['SEMANA DEL 5 AL 9 DE OCTUBRE'],
  ],
  [
    ...['<1er>. PARCIAL', 'PARCIAL <1>', 'PARCIAL|<1>', '1er PARCIAL|2do PARCIAL', '1°|2°|3°', '<PRIMER> BIMESTRE'],
    ...['<I> TRIMESTRE', 'TRIMESTRE <I>', 'TRIMESTRE:|<1>', 'TRIMESTRE|<I>', 'PERIODO <1>', '<1er> MOMENTO'],
    ...['EVALUACIÓN <1>', '<1>a EVALUACIÓN', 'UNIDAD <I>', 'MÓDULO <I>', 'BLOQUE <1>'],
  ],
  [
    ...['TUTORÍA', 'ASESORÍA', 'ASIGNATURA:|ESPAÑOL', 'MATEMÁTICAS <I>', 'MATERIA: INGLÉS <1>'],
    ...['FORMACIÓN CÍVICA Y ÉTICA', 'TALLER|DIBUJO TÉCNICO <I>'],
  ],
  [
    ...['PROFR. JUAN PÉREZ', 'TUTORA: LUZ DÍAZ', 'Docente: Luz A. Díaz', 'ASESOR DEL GRUPO:|JUAN PÉREZ'],
    ...['DOCENTE|MTRA. LUZ DÍAZ', 'PROFESORA:|LUZ DÍAZ PECH'],
  ],
  [
    ...['HOMBRES:|12|MUJERES:|<1>', 'H: 3|M: <1>', 'H|1<1>|M|<1>', 'HOMBRES 1<1> MUJERES 15 TOTAL 27', '2<1> ALUMNOS'],
    ...['TOTAL: 2<1>', 'TOTAL|2<1>', 'TOTAL DE ALUMNOS: <1>'],
  ],
  [
    ...['ESC. SEC. TÉC. 3', 'TELESECUNDARIA 142', 'ZONA <1>', 'C.C.T. 31DST0003K', 'AULA <1>', 'AULA: B-<1>'],
    ...['ESPECIALIDAD: CONTABILIDAD', 'CARRERA|TÉC. EN ENFERMERÍA'],
  ],
  [
    ...['CICLO ESCOLAR 2026-2027', 'PERIODO: AGO 2026 - ENE 2027', 'SEMESTRE AGOSTO-DICIEMBRE 2026', 'MES: OCTUBRE'],
    ...['SEPTIEMBRE DE 2026', 'FECHA:|05/10/2026', 'MÉRIDA, YUCATÁN, A <1>° DE SEPTIEMBRE DE 2026'],
  ],
];

/**
 * A heading must be a key of `datos` in `inventarAlumnos`, or else its column gets the student's
 * whole name, as "Nombre" and "Nombre del alumno" do.
 */
const TITULOS = [
  ['No.', 'Matrícula', 'Nombre', 'CURP'],
  ['No.', 'Nombre del alumno', 'Sexo'],
  ['No.', 'Apellido paterno', 'Apellido materno', 'Nombre(s)', 'Sexo'],
  ['Matrícula', 'Nombre', 'CURP', 'Sexo'],
  ['Nombre', 'Matrícula', 'Calif.'],
  ['Nombre', 'Sexo', 'Salón'],
  ['', 'Nombre', 'Sexo', 'Edad'],
];

const APELLIDOS = ['PEÑA', 'SOTO', 'RÍOS', 'DÍAZ', 'CRUZ', 'MARÍN', 'MAY', 'LUNA', 'GIL', 'PAZ', 'VEGA', 'CANUL'];
/**
 * Some end in a lone letter on purpose to be hard to tell from a class: `palabras.ts` takes "V"
 * for a number and "A" for a group's letter.
 */
const NOMBRES = ['ANA', 'EVA', 'LUIS', 'IVÁN', 'LUZ V', 'MA. ELENA', 'JOSÉ A.', 'ABRIL'];
/**
 * Surnames or names that also read as parts of a class: `palabras.ts` takes "SEGUNDO" for an
 * ordinal and "ROJO" for a group.
 */
const COMO_ROTULOS = ['SEGUNDO', 'TERCERO', 'BLANCO', 'ROJO', 'DE LA O'];

type Sorteo = ReturnType<typeof sortear>;

/**
 * The grade is drawn from 1 to 6 whatever the class is, so a number in these texts says nothing of
 * the class. It is drawn even if the model has no mark for it.
 */
const escribirOtraCosa = (modelo: string, { hasta }: Sorteo): string[] =>
  escribir(modelo, { grado: hasta(6), grupo: '', turno: '' });

/** Chooses how a school writes the heads of its groups. */
function inventarCabezas(sorteo: Sorteo, { grados, grupos, turnos }: Escuela) {
  const { uno, aVeces } = sorteo;
  const sonSemestres = grados.length > 3;
  const juntos = grupos.includes('A') ? CON_LETRA : CON_NUMERO;
  const aparte = [uno(sonSemestres ? SEMESTRE : GRADO), uno(GRUPO)];
  // Four schools in ten write grade and group in one model; the others take one model for each.
  const modelos = aVeces(0.4) ? [uno(sonSemestres && aVeces(0.3) ? DE_SEMESTRE : juntos)] : aparte;
  // Comes before the shift is added, so only grade and group change places and the shift stays
  // last.
  if (aVeces(0.2)) modelos.reverse();
  // With two shifts the head has to name its own, or two classes of the same grade and group would
  // look alike.
  if (turnos.length > 1 || aVeces(0.3)) modelos.push(uno(TURNO));
  const acomodo = uno(['una celda', 'varias celdas', 'renglones']);
  const lugares = ['arriba', 'antes', 'con la clase', 'después', 'abajo'];
  // Each kind of text gets in about one time in three, with one model and one place that hold for
  // all heads of the list. Only its number is drawn again for each head.
  const demas = LO_DEMAS.filter(() => aVeces(0.35)).map((suyos) => ({ modelo: uno(suyos), lugar: uno(lugares) }));
  const sangria = aVeces(0.2) ? [''] : [];
  return (clase: Clase): string[][] => {
    const en = (lugar: string) =>
      demas.filter((otra) => otra.lugar === lugar).map(({ modelo }) => escribirOtraCosa(modelo, sorteo));
    const partes = [...modelos.map((modelo) => escribir(modelo, clase)), ...en('con la clase')];
    // In one cell, "GRADO:|<1>" and "GRUPO:|<A>" become "GRADO: 2 GRUPO: B"; otherwise each piece
    // keeps its own cell.
    const enLinea = acomodo === 'una celda' ? [partes.flat().join(' ')] : partes.flat();
    // With "renglones" each part has its own row, and just the first shares its row with what
    // stands before and after.
    const [primera = [], ...otras] = acomodo === 'renglones' ? partes : [enLinea];
    const hueco = aVeces(0.5) ? ['', ''] : [];
    const linea = [...en('antes').flat(), ...primera, ...hueco, ...en('después').flat()];
    return [...en('arriba'), linea, ...otras, ...en('abajo')].map((fila) => [...sangria, ...fila]);
  };
}

/** Chooses what a school writes of its students. One in twenty has no number yet. */
function inventarAlumnos(sorteo: Sorteo, titulos: readonly string[]) {
  const { uno, aVeces, hasta } = sorteo;
  const alLado = aVeces(0.2) ? uno(LO_DEMAS.flat()) : undefined;
  // Shared by all groups of the list, since `clases` finds a student by name alone and a repeated
  // name would overwrite another's class.
  const nombres = new Set<string>();
  return function alumno(clase: Clase, lugar: number): { nombre: string; fila: string[] } {
    const partes = [uno(APELLIDOS), uno(APELLIDOS), uno(NOMBRES)];
    if (aVeces(0.2)) partes[hasta(3) - 1] = uno(COMO_ROTULOS);
    const nombre = partes.join(' ');
    // Draws again for a name already taken. This ends soon, as a list has at most 20 students and
    // there are over a thousand combinations.
    if (nombres.has(nombre)) return alumno(clase, lugar);
    nombres.add(nombre);
    const tieneNumero = aVeces(0.95);
    // Keyed by heading. The size of `nombres` grows with each student, so no two get the same
    // "Matrícula".
    const datos: Record<string, string | undefined> = {
      ...{ 'Apellido paterno': partes[0], 'Apellido materno': partes[1], 'Nombre(s)': partes[2] },
      ...{ '': '', CURP: '', Sexo: uno(['H', 'M']), Edad: `${11 + hasta(6)}`, 'Calif.': `${hasta(10)}` },
      ...{ 'No.': tieneNumero ? `${lugar}` : '', Matrícula: tieneNumero ? `26${nombres.size}` : '' },
      Salón: `${clase.grado}° ${clase.grupo}`,
    };
    // `??` and not `||`: an empty CURP or number must stay empty, and only a heading without a key
    // falls back to the name.
    const fila = titulos.map((titulo) => datos[titulo] ?? nombre);
    return { nombre, fila: alLado && lugar < 3 ? [...fila, '', ...escribirOtraCosa(alLado, sorteo)] : fila };
  };
}

/** Makes up a list of up to five groups, below each other. */
export function inventarLista(numero: number): ListaInventada {
  // One source of lots serves the whole list, so the same number gives the same list again and a
  // failing one can be repeated.
  const sorteo = sortear(numero);
  const { uno, aVeces, hasta } = sorteo;
  const sonSemestres = aVeces(0.4);
  const escuela: Escuela = {
    grados: sonSemestres ? ABREVIADOS.map((grado) => `${grado} Sem`) : ['Primero', 'Segundo', 'Tercero'],
    grupos: sonSemestres && aVeces(0.4) ? ['1', '2', '3'] : ['A', 'B', 'C', 'D'],
    turnos: aVeces(0.3) ? ['Matutino', 'Vespertino'] : ['Matutino'],
  };
  const titulos = uno(TITULOS);
  const trasTitulos = aVeces(0.2) ? uno(LO_DEMAS.flat()) : undefined;
  const seRepiten = aVeces(0.6);
  const cabeza = inventarCabezas(sorteo, escuela);
  const alumno = inventarAlumnos(sorteo, titulos);

  const todas = escuela.grados.flatMap((_, lugar) =>
    escuela.turnos.flatMap((turno) => escuela.grupos.map((grupo): Clase => ({ grado: lugar + 1, grupo, turno }))),
  );
  // The same class may be drawn twice and counts once, so there are one to five groups.
  const elegidas = new Set(Array.from({ length: hasta(5) }, () => uno(todas)));
  const filas: string[][] = [];
  const clases = new Map<string, string>();
  // Going through `todas` puts the groups in order of grade, shift and group, not in the order
  // they were drawn.
  for (const clase of todas.filter((una) => elegidas.has(una))) {
    const encabezado = [...titulos, ...(trasTitulos ? escribirOtraCosa(trasTitulos, sorteo) : [])];
    // `clases` is still empty at the first group, so the headings stand there at least, even if
    // they are not repeated.
    filas.push(...cabeza(clase), ...(seRepiten || !clases.size ? [encabezado] : []));
    // The limit is drawn again at each pass, but it is 3 or 4 each time: three students are
    // certain, a fourth comes half the time, and a fifth never.
    for (let lugar = 1; lugar <= 2 + hasta(2); lugar++) {
      const { nombre, fila } = alumno(clase, lugar);
      filas.push(fila);
      // Names the shift even where the head leaves it out, which happens only in schools with a
      // single one.
      clases.set(nombre, `${escuela.grados[clase.grado - 1]} ${clase.grupo} ${clase.turno}`);
    }
  }
  return { filas, escuela, clases };
}
