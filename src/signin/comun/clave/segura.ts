/** Tells whether a new password has eight characters or more, with a small letter, a capital one and a digit. */
export const esClaveSegura = (clave: string): boolean => /^(?=.*[a-z])(?=.*[A-Z])(?=.*[0-9]).{8,}$/s.test(clave);
