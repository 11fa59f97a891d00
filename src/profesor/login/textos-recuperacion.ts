import type { PaginaConRecuperacion } from '../../signin/comun/recuperacion/recuperacion';

export const RECUPERACION: PaginaConRecuperacion = {
  textos: {
    titulo: 'Recuperar acceso docente',
    explicacion: 'Enviaremos un código PIN a tu correo oficial.',
    codigo: 'Código PIN',
    nueva: 'Escribe tu nueva contraseña',
    enviar: 'Enviar PIN',
    cambiar: 'Cambiar contraseña',
    cambiando: 'Actualizando contraseña...',
  },
  identificador: {
    etiqueta: 'Correo o usuario docente',
    ejemplo: 'Ingresa tu correo o usuario',
    falta: 'Ingresa tu correo o usuario docente.',
  },
  respuestas: {
    enviado: 'Código enviado a tu correo oficial.',
    noEnviado: 'Error al procesar la solicitud.',
    noCambiada: 'Error al actualizar contraseña.',
  },
  revisar: ({ pin, nueva }) => (pin && nueva ? undefined : 'El PIN y la nueva contraseña son obligatorios.'),
  empiezaDeNuevo: false,
  proponer: (delFormulario, propio) => propio || delFormulario,
};
