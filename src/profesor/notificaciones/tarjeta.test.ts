import { render } from 'lit-html';
import { beforeEach, expect, test, vi } from 'vitest';
import { tarjeta } from '../../runtime/buzon/tarjeta';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { VISTA } from './tipos';

beforeEach(() => abrirPagina('https://tesmor.example/profesor/notificaciones.html'));

function dibujar(datos: object, marcar = vi.fn()) {
  const alerta = { id: '7', tipo: '', titulo: 'Aviso', mensaje: '', fecha: '', leida: false, rol: '', prioridad: '' };
  render(tarjeta({ ...alerta, icono: '', url: '', ...datos }, VISTA, marcar), document.body);
  const textos = (selector: string) => [...document.querySelectorAll(selector)].map((uno) => uno.textContent?.trim());
  const [dibujo = ''] = document.querySelector('use')?.getAttribute('href')?.match(/\w+$/) ?? [];
  return { etiquetas: textos('.tesmor-badge'), dibujo, destino: textos('a')[0], textos };
}

test.each([
  [{ tipo: 'DIRECTIVO_CIRCULAR', rol: 'TUTOR' }, ['Dirección'], 'campaign'],
  [{ tipo: 'TUTORADOS_ALERTA', prioridad: 'high' }, ['Tutor', 'Importante'], 'groups'],
  [{ tipo: 'JUSTIFICANTE_ALUMNO', prioridad: 'critical' }, ['Alumno', 'Urgente'], 'assignment_turned_in'],
  [{ tipo: 'EWS_INTERVENCION', icono: 'campaign' }, ['Sistema'], 'campaign'],
  [{ tipo: 'EWS_INTERVENCION', icono: 'no_existe' }, ['Sistema'], 'support_agent'],
  [{ tipo: 'EWS_INTERVENCION', icono: 'done' }, ['Sistema'], 'check'],
  [{ tipo: 'constructor' }, ['Sistema'], 'notifications'],
])('an alert with %o says where it comes from', (datos, etiquetas, dibujo) => {
  expect(dibujar(datos)).toMatchObject({ etiquetas, dibujo });
});

test.each([
  ['/profesor/pantalla-qr.html?clase=3', 'Iniciar clase / Pase de lista'],
  ['/profesor/alumnos.html', 'Acceder al módulo'],
  ['javascript:alert(1)', undefined],
])('an alert with the address %s leads to: %s', (url, destino) => {
  expect(dibujar({ url }).destino).toBe(destino);
});

test('whoever follows an alert has read it, once', () => {
  const marcar = vi.fn();
  for (const leida of [false, true]) {
    dibujar({ url: '#clase', leida }, marcar);
    document.querySelector('a')?.click();
  }
  expect(marcar.mock.calls).toEqual([['7']]);
});
