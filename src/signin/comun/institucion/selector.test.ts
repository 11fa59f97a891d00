import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { claveDeSalidaTemporal } from '../../../runtime/sesion/claves';
import { dialogoInstitucion } from './marcado';
import { prepararSelector } from './selector';

const DE_LA_ESCUELA = {
  tesmor_profesor_token: 'de-docente',
  tesmor_resoluciones_done: '["riesgo-7"]',
  tesmor_offline_alumnos_grupo_A: '[{}]',
  [claveDeSalidaTemporal(7, 5)]: '{}',
};
const ESPERA = { tesmor_offline_cola_asistencia: '[{}]', tesmor_theme: 'dark' };

test.each([
  ['another school', 'tolmera', ESPERA],
  ['the same school again', 'orvic318', { ...DE_LA_ESCUELA, ...ESPERA }],
])('choosing %s keeps what waits to be sent, and what bears a school’s ids only for that one', async (_, id, queda) => {
  abrirPagina('https://portal.tesmor.example/profesor/login.html', {
    ...DE_LA_ESCUELA,
    ...ESPERA,
    tesmor_tenant_id: 'orvic318',
  });
  document.body.innerHTML = String(dialogoInstitucion({ explicacion: '', buscar: '' }).markup);
  const alElegir = vi.fn();
  const abrir = prepararSelector({
    cargando: '',
    sinCoincidencias: '',
    logo: '/IMG/logo-tesmor.png',
    detalle: () => '',
    buscaEn: ['name'],
    pedirLista: async () => [{ id, name: 'La elegida' }],
    alElegir,
  });
  abrir();
  const tarjeta = () => document.querySelector<HTMLButtonElement>('#tenant-list-container button');
  await vi.waitFor(() => expect(tarjeta()).not.toBeNull());
  tarjeta()?.click();
  expect(alElegir).toHaveBeenCalledOnce();
  const claves = Object.keys({ ...DE_LA_ESCUELA, ...ESPERA });
  const quedan = () => Object.entries({ ...localStorage }).filter(([clave]) => claves.includes(clave));
  await vi.waitFor(() => expect(Object.fromEntries(quedan())).toEqual(queda));
});
