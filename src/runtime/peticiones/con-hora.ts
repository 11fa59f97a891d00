/** Writes into a request's body when it is sent: the server learns from it how wrong this device's clock is. */
export const conHora = <Cuerpo extends object>(cuerpo: Cuerpo) => ({ ...cuerpo, timestamp_envio: Date.now() });
