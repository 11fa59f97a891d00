/** Writes into a request when it goes: so the server knows how far this device's clock is from its own. */
export const conHora = <Cuerpo extends object>(cuerpo: Cuerpo) => ({ ...cuerpo, timestamp_envio: Date.now() });
