import type { PaginaConRecuperacion } from '../../signin/comun/recuperacion/recuperacion';

export const RECUPERACION: PaginaConRecuperacion = {
  textos: {
    titulo: 'Recuperar acceso familiar',
    explicacion: 'Enviaremos un código PIN a tu correo electrónico registrado.',
    codigo: 'Código PIN',
    nueva: 'Escribe tu nueva contraseña',
    enviar: 'Enviar PIN',
    cambiar: 'Actualizar contraseña',
    cambiando: 'Actualizando...',
  },
  identificador: {
    etiqueta: 'Teléfono, CURP o correo',
    ejemplo: 'Ingresa tu teléfono, CURP o correo',
    falta: 'Ingresa tu teléfono, CURP o correo registrado.',
  },
  respuestas: {
    enviado: 'Código PIN enviado a tu correo registrado.',
    noEnviado: 'Error al procesar la solicitud.',
    noCambiada: 'Error al actualizar contraseña.',
  },
  revisar: ({ pin, nueva }) => (pin && nueva ? undefined : 'El PIN y la nueva contraseña son requeridos.'),
  empiezaDeNuevo: false,
  proponer: (delFormulario, propio) => propio || delFormulario,
};
