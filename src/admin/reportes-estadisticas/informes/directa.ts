import { descargarEnlace } from '../../../runtime/descargas';
import { resolveApiUrl } from '../../../runtime/direcciones/resolver';
import { DIRECCIONES_DE_EXPORTACION } from '../../comun/datos/reportes';
import { leerConsulta } from '../consulta';
import { leerModo } from '../modo';

/** The server makes a file of what the active mode's figures were counted from. */
export const exportarDatos = (): void =>
  descargarEnlace(resolveApiUrl(`${DIRECCIONES_DE_EXPORTACION[leerModo()]}?${leerConsulta()}`));
