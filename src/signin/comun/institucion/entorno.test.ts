import { expect, test } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { getCurrentTenantId, isMobileAppEnvironment, leerEntorno } from './entorno';

test.each([
  ['https://tolmera.tesmor.example/?mode=app', 'tolmera', false, true],
  ['https://portal.tesmor.example/', 'orvic318', true, false],
  ['https://movil.tesmor.example/', 'orvic318', true, true],
  ['http://localhost:8090/', 'orvic318', true, false],
  ['http://192.168.1.20/?app=true', 'orvic318', true, true],
  ['https://www.tesmor.example/', 'orvic318', false, false],
  ['https://tesmor.example/', 'orvic318', false, false],
])('%s signs in at %s', (direccion, institucion, eligeEnAparato, esApp) => {
  abrirPagina(direccion, { tenant_id: ' ORVIC318 ' });
  expect(getCurrentTenantId()).toBe(institucion);
  expect(leerEntorno().isMobileApp).toBe(eligeEnAparato);
  expect(isMobileAppEnvironment()).toBe(esApp);
});
