/** A request of the frame, with cookies. It gives up after a while: nothing may wait for an answer that never comes. */
export const pedir = (direccion: string, opciones: RequestInit = {}, plazo = 8000): Promise<Response> =>
  fetch(direccion, { credentials: 'include', signal: AbortSignal.timeout(plazo), ...opciones });
