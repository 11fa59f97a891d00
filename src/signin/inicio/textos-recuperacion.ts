import { esClaveSegura } from '../comun/clave/segura';
import type { PaginaConRecuperacion } from '../comun/recuperacion/recuperacion';

export const RECUPERACION: PaginaConRecuperacion = {
  textos: {
    titulo: 'Recuperar acceso',
    explicacion: 'Enviaremos un código de verificación a tu correo registrado.',
    codigo: 'Código de verificación',
    nueva: 'Mínimo 8 caracteres (mayúscula, minúscula y número)',
    enviar: 'Enviar código',
    cambiar: 'Restablecer contraseña',
    cambiando: 'Actualizando contraseña...',
  },
  identificador: {
    etiqueta: 'Correo electrónico',
    ejemplo: 'nombre@ejemplo.com',
    ayuda:
      'Ingresa la dirección de correo asociada a tu cuenta institucional o escolar. Si no tienes, escribe tu teléfono.',
    tipo: 'email',
    falta: 'Ingresa tu correo, CURP, matrícula o usuario registrado.',
    siFalla: '¿El dato es correcto? Pulsa "Cancelar" y revisa que elegiste tu tipo de cuenta.',
  },
  confirmacion: 'Repite tu nueva contraseña',
  respuestas: {
    enviado: 'Se ha enviado un código de verificación a tu correo registrado.',
    noEnviado: 'No se pudo procesar la solicitud.',
    noCambiada: 'No se pudo restablecer la contraseña.',
  },
  revisar({ pin, nueva, confirmacion }) {
    if (pin.length < 6) return 'Ingresa el código de 6 dígitos que recibiste por correo.';
    if (!nueva) return 'Ingresa tu nueva contraseña.';
    if (!esClaveSegura(nueva))
      return 'La nueva contraseña debe tener al menos 8 caracteres, incluir al menos una letra mayúscula, una minúscula y un número.';
    return confirmacion && confirmacion !== nueva ? 'Las contraseñas ingresadas no coinciden.' : undefined;
  },
  empiezaDeNuevo: false,
  proponer: (delFormulario, propio) => propio || (delFormulario.includes('@') ? delFormulario : ''),
};
