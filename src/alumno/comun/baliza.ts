// What a student's phone says of its owner by Bluetooth and by touch. Teachers' phones look for exactly these forms.
import type { PeticionDeAnuncio } from '../../runtime/plataforma/telefono';

const SERVICIO = '0000tq01-0000-1000-8000-00805f9b34fb';
const EMPRESA = 0x5457;
const MARCA = [0x54, 0x57];
const CABEN = 22;

/** By which teachers' phones know the student: the first of these that holds something. */
export const identidadDeBaliza = (...candidatos: unknown[]): string =>
  candidatos
    .map((candidato) =>
      String(candidato ?? '')
        .trim()
        .toUpperCase(),
    )
    .find((identidad) => identidad && identidad !== '—') ?? '';

export const anuncioDe = (identidad: string): PeticionDeAnuncio => ({
  name: `TQ_${identidad}`,
  serviceUuids: [SERVICIO],
  manufacturerData: {
    [EMPRESA]: [
      ...MARCA,
      ...identidad
        .slice(0, CABEN)
        .split('')
        .map((letra) => letra.charCodeAt(0) & 0xff),
    ],
  },
});
