/** Words and limits of the adjustments, which differ between the two timetables. */
export interface PalabrasDeAjuste {
  /** Part of the ids of the card: `horario-clase-select`. */
  de: 'clase' | 'plantel';
  titulo: string;
  /** First choice of the list of entries. */
  elige: string;
  /** Farthest that a time can be moved, in hours. */
  horas: number;
  /** Name and ending of each time: "Entrada atrasada". */
  inicio: readonly [nombre: string, terminacion: 'o' | 'a'];
  fin: readonly [nombre: string, terminacion: 'o' | 'a'];
  /** Meaning of negative and of positive values, and the farthest. */
  instrucciones: readonly [negativos: string, positivos: string, maximo: string];
  alReves: string;
  imposible: string;
  /** Said where nothing is moved. Without it the entry's own times are sent. */
  nadaQueAplicar?: string;
  ajustado: string;
  restaurado: string;
  nota: string;
}

const delHorario = (deQue: '' | ' de clase') => ({
  titulo: `Ajuste temporal de horarios${deQue}`,
  elige: `Seleccione un horario${deQue} para ajustar...`,
  ajustado: `Horario${deQue} ajustado correctamente`,
  restaurado: `Horario${deQue} restaurado al original`,
});

export const AJUSTES: Record<PalabrasDeAjuste['de'], PalabrasDeAjuste> = {
  clase: {
    ...delHorario(' de clase'),
    de: 'clase',
    horas: 2,
    inicio: ['Inicio', 'o'],
    fin: ['Fin', 'o'],
    instrucciones: ['= Adelanto', '= Atraso', '2 horas'],
    alReves: 'El inicio debe ser antes que el fin',
    imposible: 'El horario resultante es inválido. El inicio debe ser antes que el fin.',
    nota: 'Los ajustes son temporales y solo afectan el horario de la clase específica.',
  },
  plantel: {
    ...delHorario(''),
    de: 'plantel',
    horas: 6,
    inicio: ['Entrada', 'a'],
    fin: ['Salida', 'a'],
    instrucciones: ['= Adelanto (antes del horario)', '= Atraso (después del horario)', '6 horas de diferencia'],
    alReves: 'La entrada debe ser antes que la salida',
    imposible: 'Horarios inválidos. Verifique los valores.',
    nadaQueAplicar: 'No hay cambios que aplicar',
    nota: 'Los ajustes son temporales. La tolerancia se calcula automáticamente.',
  },
};
