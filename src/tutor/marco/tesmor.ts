import { INSTITUCION_PREDETERMINADA } from '../../runtime/ajustes';
import { type Cabeceras, comoBearer, unirCabeceras } from '../../runtime/peticiones/cabeceras';
import { CLAVE } from '../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../runtime/sesion/local';
import { idDelHijo } from '../comun/hijo';

const tokenDeLaPestana = () => sessionStorage.getItem(CLAVE.tokenAnterior) ?? '';

const FUNCIONES = {
  /** Gives the address of an API path for the host that shows the page. */
  resolveUrl: (ruta: string): string => window.TesmorBridge?.resolveApiUrl(ruta) ?? ruta,

  getTutorAuthHeaders: (propias: Cabeceras = {}): Cabeceras =>
    unirCabeceras({ 'X-Portal-Role': 'tutor' }, propias, {
      Authorization: comoBearer(leerPrimera(CLAVE.tokenTutor, CLAVE.token, CLAVE.tokenAnterior) || tokenDeLaPestana()),
      'X-Tenant-ID': leerLocal(CLAVE.institucion) || INSTITUCION_PREDETERMINADA,
    }),

  /** Gives the id of the page's child; null while the server chooses. */
  getSelectedStudentId: (): string | null => idDelHijo() || null,
};

/** Functions that the guardians' frame offers to every script of the page. */
export type Tesmor = typeof FUNCIONES & {
  refreshTutorUnreadBadge?: () => Promise<void>;
  /** True once the frame counts: no other script needs to ask. */
  hasTutorUnreadPoller?: boolean;
};

export interface VentanaDelTutor {
  TESMOR?: Tesmor;
  _tesmorTutorLayoutLoaded?: boolean;
}

/** Adds the functions to the page's object, which another script may have begun. */
export const publicarTesmor = (): Tesmor => {
  window.TESMOR = Object.assign(window.TESMOR ?? {}, FUNCIONES);
  return window.TESMOR;
};
