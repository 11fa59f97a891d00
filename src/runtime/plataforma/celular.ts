/** Tells by a browser's name for itself whether it runs on a phone. */
export const esCelular = (navegador: string): boolean =>
  /Android|webOS|iPhone|iPad|iPod|BlackBerry|IEMobile|Opera Mini/i.test(navegador);
