import type { PaginaConCodigo } from '../../signin/comun/codigo/codigo';

export const CODIGO: PaginaConCodigo = {
  titulo: 'Código de verificación',
  explicacion: 'Introduce el código de 6 dígitos enviado a tu correo registrado para autorizar este dispositivo.',
  etiqueta: 'Código de 6 dígitos',
  forma: /^.{6,}$/,
  incompleto: 'El código debe ser de 6 dígitos.',
  alCompletar: false,
  conservaLoEscrito: false,
};
