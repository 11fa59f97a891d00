import type { Cuenta, Portal } from '../modelo/tipos';
import { momento } from '../reloj';
import { suscribir } from '../tienda/avisos/dispositivos';
import type { Tienda } from '../tienda/tienda';

const HORA = 1;
const DIA = 24;

/** Portal of the owner, kind of device, and hours since it was last used. */
const DISPOSITIVOS: [portal: Portal, plataforma: string, modelo: string, version: string, horas: number][] = [
  ['tutor', 'android', 'Samsung Galaxy A15', '2.4.1', HORA / 4],
  ['tutor', 'ios', 'iPhone 13', '2.4.1', 3 * HORA],
  ['alumno', 'android', 'Motorola Moto G24', '2.4.0', 5 * HORA],
  ['alumno', 'android', 'Xiaomi Redmi 13C', '2.4.1', 8 * HORA],
  ['profesor', 'web', 'Chrome en Windows', '', 20 * HORA],
  ['tutor', 'android', 'OPPO A18', '2.3.7', DIA],
  ['tutor', 'android', 'Samsung Galaxy A05s', '2.4.1', 2 * DIA],
  ['alumno', 'ios', 'iPhone SE', '2.4.1', 3 * DIA],
  ['profesor', 'android', 'Motorola Edge 40', '2.4.1', 4 * DIA],
  ['tutor', 'web', 'Safari en iPhone', '', 6 * DIA],
  ['alumno', 'android', 'Samsung Galaxy A15', '2.2.0', 9 * DIA],
  ['tutor', 'android', 'Honor X6a', '2.3.7', 12 * DIA],
  ['alumno', 'web', 'Chrome en Android', '', 17 * DIA],
  ['tutor', 'ios', 'iPhone 11', '2.3.7', 25 * DIA],
  ['alumno', 'android', 'Motorola Moto E13', '2.1.3', 40 * DIA],
  ['tutor', 'android', 'Huawei Y9', '1.9.0', 95 * DIA],
  ['alumno', 'android', 'Samsung Galaxy A03', '2.4.0', 6 * DIA],
];

/** Registers devices of people whom no demo account signs in as. The last one is blocked. */
export function sembrarDispositivos(tienda: Tienda) {
  const hace = (horas: number) => momento(new Date(tienda.siembra.getTime() - horas * 3600_000));
  const duenos = (portal: Portal) => tienda.cuentas.filter((una) => una.portal === portal && !una.muestra);
  const libres: Partial<Record<Portal, Cuenta[]>> = {};
  DISPOSITIVOS.forEach(([portal, plataforma, modelo, version, horas], lugar) => {
    libres[portal] ??= duenos(portal);
    const cuenta = libres[portal].pop();
    if (!cuenta) return;
    const direccion =
      plataforma === 'web'
        ? `https://push.example/${tienda.escuela.id}/${lugar}`
        : `f${lugar}${tienda.escuela.id}:APA91bHun4MxP5egoKMwt2KZFBaFUH1RYqx`;
    const suscripcion = suscribir(tienda, { cuenta, direccion, plataforma, modelo, version });
    Object.assign(suscripcion, { registrada: hace(horas + 60 * DIA), ultimaActividad: hace(horas) });
    if (lugar === DISPOSITIVOS.length - 1) suscripcion.bloqueo = 'Teléfono reportado como robado';
  });
}
