// The keys by which a browser confirms that the student holds the phone.
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, siNo, texto } from '../../../runtime/registro';
import { leerFirma } from '../../../signin/comun/llaves/opciones';

const RAIZ = '/api/asistencia-movil/webauthn';

/** Address for adding a key to the check-in's own list. */
export const ALTA_PARA_ASISTENCIAS = `${RAIZ}/registro`;

const leerCredencial = (cruda: Registro) => ({
  nombre: texto(cruda, 'Nombre_Dispositivo'),
  registrada: texto(cruda, 'Fecha_Registro'),
});

/** The device that is linked to the account. */
export type Llave = ReturnType<typeof leerCredencial>;

/** Reads the linked device from the student's record at the school. */
export function leerLlave(ficha: Registro): Llave | undefined {
  const [primera] = listaDe(ficha.credencialesBiometricas, leerCredencial);
  return siNo(ficha, 'tieneBiometria') ? primera : undefined;
}

export const tieneLlave = (): Promise<boolean> =>
  pedir(`${RAIZ}/estado`, { leer: (respuesta) => siNo(respuesta, 'registrado') });

/** Asks for what the student's key has to sign. Refused with status 404 where there is no key. */
export const pedirReto = () => pedir(`${RAIZ}/autenticar/opciones`, { metodo: 'POST', leer: leerFirma });

/** Has a signature checked, and gives the id of its key. */
export const comprobarFirma = (response: object): Promise<string> =>
  pedir(`${RAIZ}/autenticar/verificar`, {
    cuerpo: { response },
    leer: (respuesta) => texto(respuesta, 'credentialId'),
  });

export const desvincularLlave = (): Promise<string> =>
  pedir('/api/alumno-config/biometria', { metodo: 'DELETE', siSeNiega: 'Error al desvincular la llave.' });
