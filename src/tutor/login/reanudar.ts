import { esAppDelTelefono } from '../../runtime/direcciones/anfitrion';
import { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { prepararReanudacion } from '../../signin/comun/familias/reanudar';
import { pedirSesionDeTutor } from '../comun/datos/perfil';

const INICIO = '/tutor/dashboard.html';

const haySesion = () => leerPrimera(CLAVE.tokenTutor, CLAVE.token) !== '';

/** Tells whether the device keeps enough of a guardian to show the children's last days. */
const entraSinServidor = () => leerLocal(CLAVE.tutor) !== '' && (haySesion() || esAppDelTelefono());

async function buscarInicio(sigue: () => boolean): Promise<string | undefined> {
  if (!navigator.onLine && entraSinServidor()) return INICIO;
  if (!haySesion() && !document.cookie.includes(`${CLAVE.tokenTutor}=`)) return undefined;
  try {
    const tutor = await pedirSesionDeTutor();
    if (!tutor || !sigue()) return undefined;
    guardarLocal(CLAVE.rol, 'tutor');
    guardarLocal(CLAVE.tutor, JSON.stringify(tutor));
    return INICIO;
  } catch (error) {
    return error instanceof SinRespuesta && entraSinServidor() ? INICIO : undefined;
  }
}

export const { dejarDeReanudar, reanudarSesion } = prepararReanudacion({
  quien: 'tutor',
  claves: [CLAVE.tutor, CLAVE.tokenTutor, CLAVE.token, CLAVE.tokenAcceso, CLAVE.tokenRenovacion],
  buscarInicio,
});
