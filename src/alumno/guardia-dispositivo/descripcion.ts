import { dispositivo, enTelefono, sistemaDelTelefono } from '../../runtime/plataforma/telefono';
import type { Aparato } from '../comun/datos/dispositivo';
import { getDeviceId } from './identidad';

type Descripcion = Omit<Aparato, 'deviceId' | 'versionApp'>;

const describir = (
  deviceName: string,
  modeloDispositivo: string,
  sistemaOperativo: string,
  plataforma: Descripcion['plataforma'] = 'WEB',
): Descripcion => ({ deviceName, plataforma, modeloDispositivo, sistemaOperativo });

const IPHONE = describir('Apple iPhone', 'iPhone', 'iOS', 'IOS');
const ANDROID = describir('Dispositivo Android', 'Android', 'Android', 'ANDROID');

/** Descriptions by the browser's name for itself. The first that fits counts. */
const NAVEGADORES: [RegExp, Descripcion][] = [
  [/iphone|ipad|ipod/i, { ...IPHONE, deviceName: 'iPhone (Web Safari)' }],
  [/android/i, { ...ANDROID, deviceName: 'Android (Web)' }],
  [/windows/i, describir('PC con Windows', 'Navegador Web', 'Windows')],
  [/macintosh|mac os/i, describir('Macintosh', 'Navegador Web', 'macOS')],
];
const OTRO = describir('Dispositivo Móvil', 'Navegador Web', 'Web');

const unir = (...partes: (string | undefined)[]) => partes.filter(Boolean).join(' ').trim();

async function describirTelefono(): Promise<Descripcion> {
  const general = sistemaDelTelefono() === 'ios' ? IPHONE : ANDROID;
  try {
    const { manufacturer, model, operatingSystem, osVersion } = (await dispositivo()?.getInfo()) ?? {};
    return {
      ...general,
      deviceName: unir(manufacturer, model) || general.deviceName,
      modeloDispositivo: model || general.modeloDispositivo,
      sistemaOperativo: unir(operatingSystem, osVersion) || general.sistemaOperativo,
    };
  } catch (error) {
    console.debug('[AttendanceGuard] El teléfono no se describió:', error);
    return general;
  }
}

const describirNavegador = () => NAVEGADORES.find(([forma]) => forma.test(navigator.userAgent))?.[1] ?? OTRO;

export async function getDeviceInfo(): Promise<Aparato> {
  const deviceId = await getDeviceId();
  const descripcion = enTelefono() ? await describirTelefono() : describirNavegador();
  return { deviceId, ...descripcion, versionApp: '1.0.23' };
}
