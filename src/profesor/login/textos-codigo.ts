import type { PaginaConCodigo } from '../../signin/comun/codigo/codigo';

export const CODIGO: PaginaConCodigo = {
  titulo: 'Código de seguridad',
  explicacion: 'Ingresa el código de 6 dígitos enviado a tu correo institucional.',
  etiqueta: 'Código de 6 dígitos',
  forma: /^\d{6}$/,
  incompleto: 'Ingresa el código numérico de 6 dígitos.',
  alCompletar: false,
  conservaLoEscrito: false,
};
