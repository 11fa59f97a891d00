// What the device keeps. A page without the offline engine keeps nothing, and goes on.

export const copias = () => window.TesmorOffline?.DB;

export const sinConexion = (): boolean => window.TesmorOffline?.Env.isOnline() === false;
