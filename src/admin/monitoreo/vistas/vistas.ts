import type { Cifras, Monitoreo, Vista } from '../../comun/datos/monitoreo';
import { dibujarDirectivo } from './directivo';
import {
  dibujarApoyo,
  dibujarControlEscolar,
  dibujarFinanzas,
  dibujarJefeDocentes,
  dibujarServicioSocial,
} from './sencillas';

const DIBUJOS: { [V in Vista]: (cifras: Cifras<V>) => void } = {
  directivo: dibujarDirectivo,
  'jefe-docentes': dibujarJefeDocentes,
  'control-escolar': dibujarControlEscolar,
  finanzas: dibujarFinanzas,
  'servicio-social': dibujarServicioSocial,
  apoyo: dibujarApoyo,
};

export const dibujarVista = ({ vista, cifras }: Monitoreo): void =>
  (DIBUJOS[vista] as (cifras: unknown) => void)(cifras);
