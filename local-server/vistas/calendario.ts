import type { Evento } from '../modelo/horarios';

const TIPOS: Record<string, string> = {
  EVENTO: 'Evento escolar',
  EXAMEN: 'Evaluación',
  FESTIVO: 'Día festivo',
  SUSPENSION: 'Suspensión de labores',
  VACACIONES: 'Vacaciones',
};

export const vistaEvento = (evento: Evento) => ({
  ...evento,
  Nombre_Tipo: TIPOS[evento.Tipo_Evento] ?? evento.Tipo_Evento,
});
