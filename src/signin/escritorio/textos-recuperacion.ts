import { esClaveSegura } from '../comun/clave/segura';
import type { PaginaConRecuperacion } from '../comun/recuperacion/recuperacion';

const MAXIMO = 128;

export const RECUPERACION: PaginaConRecuperacion = {
  textos: {
    titulo: 'Recuperar acceso',
    explicacion: 'Enviaremos un enlace o código de recuperación a tu correo registrado.',
    codigo: 'Código de verificación (6 dígitos)',
    nueva: 'Mínimo 8 caracteres (mayúscula, minúscula y número)',
    enviar: 'Enviar código',
    cambiar: 'Actualizar contraseña',
    cambiando: 'Actualizando...',
  },
  identificador: {
    etiqueta: 'Usuario o correo institucional',
    ejemplo: 'Ingresa tu usuario o correo',
    falta: 'Por favor ingresa tu usuario o correo.',
  },
  confirmacion: 'Confirma tu nueva contraseña',
  respuestas: {
    enviado: 'Ingresa el código de 6 dígitos enviado a tu correo registrado.',
    noEnviado: 'No fue posible procesar la solicitud.',
    noCambiada: 'Código inválido o expirado.',
  },
  sinRespuesta: {
    alEnviar: 'Error al comunicar con el servidor. Intenta más tarde.',
    alCambiar: 'Error de conexión al verificar el código.',
  },
  revisar({ pin, nueva, confirmacion }) {
    if (!/^\d{6}$/.test(pin)) return 'Ingresa el código numérico de 6 dígitos enviado a tu correo.';
    if (!esClaveSegura(nueva) || nueva.length > MAXIMO)
      return 'La nueva contraseña debe tener al menos 8 caracteres, incluyendo mayúscula, minúscula y número.';
    return confirmacion === nueva ? undefined : 'Las contraseñas ingresadas no coinciden.';
  },
  empiezaDeNuevo: true,
  proponer: (delFormulario, propio) => delFormulario || propio,
};
