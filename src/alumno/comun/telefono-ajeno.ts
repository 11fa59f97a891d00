import { abrirDialogo } from '../../runtime/avisos/dialogo';

/** Says that the student checks in with another phone, while the school can't be asked to change that. */
export const explicarTelefonoAjeno = () =>
  abrirDialogo({
    icono: 'warning',
    titulo: 'Dispositivo no autorizado para asistencias',
    texto: 'Este teléfono no está activado para tus asistencias. Conéctate a internet para activarlo.',
  });
