/** Tells whether a status is a no. A server in trouble, or one that is asked too often, says nothing about anybody. */
export const seNego = (estado: number): boolean => estado < 500 && estado !== 429;
