import type { PaginaConCodigo } from '../comun/codigo/codigo';

export const CODIGO: PaginaConCodigo = {
  titulo: 'Código de seguridad',
  explicacion: 'Introduce el código enviado a tu correo institucional para continuar.',
  etiqueta: 'Código de 6 dígitos',
  forma: /^\d{6}$/,
  incompleto: 'Ingresa el código numérico de 6 dígitos.',
  alCompletar: false,
  conservaLoEscrito: false,
};
