import { confirmChatAction } from './confirmar';
import { handleQuizAnswer } from './curso';
import { runTutorialPrompt } from './pestanas';
import { cambiarEstadoSugerencia, reloadSugerenciasList } from './sugerencias';

const FUNCIONES = {
  confirmChatAction,
  runTutorialPrompt,
  handleQuizAnswer,
  reloadSugerenciasList,
  cambiarEstadoSugerencia,
};

/** Functions that the assistant's drawer offers to others under plain names. */
export type FuncionesDelAsistente = typeof FUNCIONES;

export const publicarFunciones = (): void => void Object.assign(window, FUNCIONES);
