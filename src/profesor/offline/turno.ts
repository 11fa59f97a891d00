/** Lets one tab of this device at a time do something; without the browser's locks, each tab for itself. */
export const porTurno = async <T>(nombre: string, hacer: () => Promise<T>): Promise<T> =>
  navigator.locks ? navigator.locks.request(`tesmor_offline_${nombre}`, hacer) : hacer();
