import type { Cifras, Monitoreo, Vista } from '../../comun/datos/monitoreo';
import { renderVistaDirectivo } from './directivo';
import {
  renderVistaApoyo,
  renderVistaControlEscolar,
  renderVistaFinanzas,
  renderVistaJefeDocentes,
  renderVistaServicioSocial,
} from './sencillas';

const DIBUJOS: { [V in Vista]: (cifras: Cifras<V>) => void } = {
  directivo: renderVistaDirectivo,
  'jefe-docentes': renderVistaJefeDocentes,
  'control-escolar': renderVistaControlEscolar,
  finanzas: renderVistaFinanzas,
  'servicio-social': renderVistaServicioSocial,
  apoyo: renderVistaApoyo,
};

export const dibujarVista = ({ vista, cifras }: Monitoreo): void =>
  (DIBUJOS[vista] as (cifras: unknown) => void)(cifras);
