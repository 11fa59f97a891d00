/**
 * Lists the choices for sex; `as const` keeps them as literal types.
 */
export const SEXES = ['Femenino', 'Masculino', 'No binario', 'Prefiero no decirlo'] as const;
