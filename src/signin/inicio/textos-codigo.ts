import type { PaginaConCodigo } from '../comun/codigo/codigo';

export const CODIGO: PaginaConCodigo = {
  titulo: 'Código de seguridad',
  explicacion:
    'Detectamos un acceso desde una nueva ubicación, navegador o cuenta. Ingresa el código enviado a tu correo registrado para continuar.',
  etiqueta: 'Código de verificación',
  forma: /^.{6}$/,
  incompleto: 'El código debe ser de 6 dígitos.',
  alCompletar: true,
  conservaLoEscrito: true,
};
