import { abrirDialogo } from '../../runtime/avisos/dialogo';

/** The school has given the right to check in to another phone, and can't be asked to move it here. */
export const explicarTelefonoAjeno = () =>
  abrirDialogo({
    icono: 'warning',
    titulo: 'Dispositivo no autorizado para asistencias',
    texto: 'Este teléfono no está activado para tus asistencias. Conéctate a internet para activarlo.',
  });
