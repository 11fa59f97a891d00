import type { PalabrasDeAjuste } from '../comun/horarios/ajuste/palabras';

export const AJUSTE: PalabrasDeAjuste = {
  de: 'clase',
  titulo: 'Ajuste temporal de horarios de clase',
  elige: 'Seleccione un horario de clase para ajustar...',
  horas: 2,
  inicio: ['Inicio', 'o'],
  fin: ['Fin', 'o'],
  instrucciones: ['= Adelanto', '= Atraso', '2 horas'],
  alReves: 'El inicio debe ser antes que el fin',
  imposible: 'El horario resultante es inválido. El inicio debe ser antes que el fin.',
  ajustado: 'Horario de clase ajustado correctamente',
  restaurado: 'Horario de clase restaurado al original',
  nota: 'Los ajustes son temporales y solo afectan el horario de la clase específica.',
};
