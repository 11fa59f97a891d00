import { pedir } from '../../runtime/peticiones/pedir';

const ESPERA_MS = 4000;

const avisar = (direccion: string) =>
  pedir(direccion, { metodo: 'POST', plazo: ESPERA_MS }).catch((error) =>
    console.warn(`[Alumno] ${direccion} no contestó:`, error),
  );

/** Ends the student's session on the server. A silent one keeps nobody signed in. */
export const cerrarEnServidor = () => Promise.all(['/api/v2/auth/logout', '/api/logout'].map(avisar));
