import { expect, test, vi } from 'vitest';
import { simularTelefono } from '../plataforma/simuladores/telefono';
import { sondaBiometrica } from './sonda';

const { checkAvailability, promptNativeAuth } = sondaBiometrica;

test('a phone with a screen lock but no finger enrolled can verify its owner', async () => {
  simularTelefono({
    respuestas: { 'BiometricAuthNative.checkBiometry': { isAvailable: false, deviceIsSecure: true } },
  });
  expect(await checkAvailability()).toEqual({
    isAvailable: true,
    hasBiometry: false,
    deviceIsSecure: true,
    biometryType: 'pin',
    isNative: true,
  });
});

test('a phone whose sensor does not answer counts as having none', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  simularTelefono({ fallas: { 'BiometricAuthNative.checkBiometry': 'Sensor ocupado' } });
  expect(await checkAvailability()).toMatchObject({ isAvailable: false, biometryType: 'none', isNative: true });
});

test('the prompt waits for a plugin that registers late', async () => {
  const { llamadas } = simularTelefono();
  const Plugins = globalThis.TesmorTelefono?.Plugins ?? {};
  const { BiometricAuthNative } = Plugins;
  delete Plugins.BiometricAuthNative;
  const verificacion = promptNativeAuth('');
  setTimeout(() => Object.assign(Plugins, { BiometricAuthNative }), 150);
  expect(await verificacion).toBe(true);
  expect(llamadas).toMatchObject([
    {
      datos: {
        reason: 'Verifica tu identidad con Face ID, huella o tu PIN de desbloqueo',
        allowDeviceCredential: true,
      },
    },
  ]);
});

test('without a plugin the prompt says so', async () => {
  simularTelefono({ sin: ['BiometricAuthNative'] });
  await expect(promptNativeAuth('Entrar')).rejects.toThrow(
    'El módulo biométrico nativo no está disponible en este dispositivo.',
  );
});

test.each([
  [false, 'Autenticación biométrica rechazada.'],
  [{ success: false }, 'Autenticación biométrica no verificada.'],
  [{ error: 'Demasiados intentos' }, 'Demasiados intentos'],
  [{ verified: false, message: 'Huella desconocida', error: 'E7' }, 'Huella desconocida'],
])('an answer of %j is a refusal', async (respuesta, mensaje) => {
  simularTelefono({ respuestas: { 'BiometricAuthNative.authenticate': respuesta } });
  await expect(promptNativeAuth('Entrar')).rejects.toThrow(mensaje);
});
