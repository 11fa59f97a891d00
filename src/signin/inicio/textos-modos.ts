import type { ModoAcceso } from '../../runtime/tipos/usuario';

/** The kinds of people whom the form lets in. `personal` means staff, and in the phone app teachers. */
export type Modo = Exclude<ModoAcceso, 'profesor'>;

interface TextosDelModo {
  etiqueta: string;
  ejemplo: string;
  ayuda: string;
  ejemploDeClave: string;
}

export const PERSONAL: TextosDelModo = {
  etiqueta: 'Usuario o correo',
  ejemplo: 'Tu usuario o correo administrativo',
  ayuda: 'Ingresa tu nombre de usuario o correo administrativo',
  ejemploDeClave: 'Tu contraseña',
};

export const DOCENTE: TextosDelModo = {
  etiqueta: 'Usuario, correo o CURP',
  ejemplo: 'Tu correo, usuario o CURP',
  ayuda: 'Ingresa tu usuario docente, correo institucional o CURP',
  ejemploDeClave: 'Tu contraseña',
};

export const FAMILIAS: Record<Exclude<Modo, 'personal'>, TextosDelModo> = {
  tutor: {
    etiqueta: 'Teléfono, correo o CURP',
    ejemplo: 'Tu teléfono, correo o CURP',
    ayuda: 'Ingresa tu teléfono, correo o CURP registrado ante el plantel',
    ejemploDeClave: 'Contraseña (o CURP del alumno si es primer acceso)',
  },
  alumno: {
    etiqueta: 'Correo, teléfono o CURP',
    ejemplo: 'Ingresa tu correo, teléfono o CURP',
    ayuda: 'Primer ingreso: ingresa tu CURP en usuario y contraseña. Si ya la activaste: usa tu correo o teléfono.',
    ejemploDeClave: 'Tu CURP oficial o contraseña',
  },
};
