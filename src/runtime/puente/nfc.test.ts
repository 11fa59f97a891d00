import { beforeEach, expect, test, vi } from 'vitest';
import type { LecturaNdef } from '../plataforma/navegador';
import { simularTelefono } from '../plataforma/simuladores/telefono';
import type { EtiquetaNfc } from '../plataforma/telefono';
import { clearStudentNfcEmulation, setStudentNfcEmulation } from './credencial-nfc';
import { startNfcReader, stopNfcReader } from './lector-nfc';
import { leerEtiqueta } from './registro-nfc';

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});

const conTexto = (texto: string) =>
  leerEtiqueta({
    serialNumber: '04:a2',
    message: { records: [{ recordType: 'text', data: new DataView(new TextEncoder().encode(texto).buffer) }] },
  } as unknown as LecturaNdef);

const sinBio = { bio: false, bioVerified: false, biometricVerified: false };
const conBio = { bio: true, bioVerified: true, biometricVerified: true };

test.each<[string, EtiquetaNfc]>([
  [' 12345 ', { alumnoId: '12345', matricula: '12345' }],
  ['{"m":"23314","n":"Ana"}', { m: '23314', n: 'Ana', matricula: '23314', nombre: 'Ana', curp: '', ...sinBio }],
  ['{"id":7,"bio":false,"bioVerified":true}', { id: 7, alumnoId: 7, curp: '', ...conBio }],
  ['{"id":7,"biometricVerified":false,"bio":true}', { id: 7, alumnoId: 7, curp: '', ...sinBio }],
  ['["a"]', { 0: 'a', curp: '', ...sinBio }],
  ['{abc}', {}],
])('a tag that says %s', (texto, datos) => {
  expect(conTexto(texto)).toEqual({ uid: '04:a2', tech: 'WEB_NDEF', raw: texto, ...datos });
});

test('starting twice and stopping once leaves nothing reading', async () => {
  const telefono = simularTelefono();
  const alLeer = vi.fn();
  const tocar = () => telefono.emitir('TesmorNfc.onNfcTagDetected', { id: 1 });
  await startNfcReader(alLeer);
  await startNfcReader(alLeer);
  tocar();
  expect(alLeer.mock.calls).toEqual([[{ id: 1 }]]);
  await stopNfcReader();
  tocar();
  expect(alLeer).toHaveBeenCalledOnce();
  expect(telefono.recibe('TesmorNfc')).toBe(false);
});

test('a reader that cannot start says so to both who asked', async () => {
  simularTelefono({ fallas: { 'TesmorNfc.startReaderMode': 'NFC apagado' } });
  const alFallar = vi.fn();
  await expect(startNfcReader(undefined, alFallar)).rejects.toThrow('NFC apagado');
  expect(alFallar).toHaveBeenCalledOnce();
});

test('a device without NFC refuses at once', async () => {
  simularTelefono({ sin: ['TesmorNfc'] });
  await expect(startNfcReader()).rejects.toThrow('NFC no soportado en esta plataforma');
});

test("the student's card carries five fields and no more", async () => {
  const { llamadas } = simularTelefono();
  const alumno = { id: 7, m: 'x', nroControl: ' 23314 ', fullName: 'Ana Ruiz', curp: 'RUAA', bio: true };
  expect(await setStudentNfcEmulation(alumno)).toEqual({ success: true });
  expect(llamadas).toEqual([
    {
      operacion: 'TesmorNfc.setStudentEmulationData',
      datos: { alumnoId: '7', matricula: '23314', nombre: 'Ana Ruiz', tenantId: 'orvic318', biometricVerified: true },
    },
  ]);
});

test('a card that stays on air is not reported as withdrawn', async () => {
  simularTelefono({ fallas: { 'TesmorNfc.clearStudentEmulationData': 'Ocupado' } });
  expect(await clearStudentNfcEmulation()).toMatchObject({ success: false });
  simularTelefono({ sin: ['TesmorNfc'] });
  expect(await clearStudentNfcEmulation()).toEqual({ success: true });
});
