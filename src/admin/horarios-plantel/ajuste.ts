import type { PalabrasDeAjuste } from '../comun/horarios/ajuste/palabras';

export const AJUSTE: PalabrasDeAjuste = {
  de: 'plantel',
  titulo: 'Ajuste temporal de horarios',
  elige: 'Seleccione un horario para ajustar...',
  horas: 6,
  inicio: ['Entrada', 'a'],
  fin: ['Salida', 'a'],
  instrucciones: ['= Adelanto (antes del horario)', '= Atraso (después del horario)', '6 horas de diferencia'],
  alReves: 'La entrada debe ser antes que la salida',
  imposible: 'Horarios inválidos. Verifique los valores.',
  nadaQueAplicar: 'No hay cambios que aplicar',
  ajustado: 'Horario ajustado correctamente',
  restaurado: 'Horario restaurado al original',
  nota: 'Los ajustes son temporales. La tolerancia se calcula automáticamente.',
};
