import type { PaginaConRecuperacion } from '../../signin/comun/recuperacion/recuperacion';

export const RECUPERACION: PaginaConRecuperacion = {
  textos: {
    titulo: 'Recuperar cuenta de alumno',
    explicacion: 'Enviaremos un código PIN a tu correo electrónico registrado.',
    codigo: 'Código PIN',
    nueva: 'Mínimo 8 caracteres (mayús, minús, núm)',
    enviar: 'Enviar PIN',
    cambiar: 'Actualizar contraseña',
    cambiando: 'Actualizando...',
  },
  identificador: {
    etiqueta: 'CURP, matrícula o correo',
    ejemplo: 'Ingresa tu CURP, matrícula o correo',
    falta: 'Ingresa tu CURP, matrícula o correo registrado.',
  },
  respuestas: {
    enviado: 'Código PIN enviado a tu correo.',
    noEnviado: 'Error al procesar la solicitud.',
    noCambiada: 'Error al actualizar contraseña.',
  },
  revisar: ({ pin, nueva }) => (pin && nueva ? undefined : 'El PIN y la nueva contraseña son requeridos.'),
  empiezaDeNuevo: false,
  // A phone number signs students in, but finds no account here.
  proponer: (delFormulario, propio) => propio || (/[a-z]/i.test(delFormulario) ? delFormulario : ''),
};
