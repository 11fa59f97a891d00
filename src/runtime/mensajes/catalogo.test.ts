import { expect, test, vi } from 'vitest';
import { catalogo } from './catalogo';

vi.mock('sweetalert2', () => ({ default: undefined }));

test('texts carry their values unchanged', () => {
  const { crud, validation, modules, log } = catalogo;
  expect([
    crud.created('Alumno'),
    validation.minLength('Contraseña', 8),
    modules.cobranza.cargosLoteCreados(3),
    log.warn('x'),
  ]).toEqual([
    'Alumno creado(a) correctamente.',
    '"Contraseña" debe tener al menos 8 caracteres.',
    '3 cargo(s) generados en lote correctamente.',
    '[WARN] x',
  ]);
});

test('a question names the thing as plain text', () => {
  expect(catalogo.confirm.delete('<b>1A</b>')).toEqual({
    titleText: 'Eliminar <b>1A</b>',
    text: '¿Está seguro de eliminar <b>1A</b>? Esta acción no se puede deshacer.',
    icon: 'warning',
    showCancelButton: true,
    confirmButtonColor: '#D44A59',
    cancelButtonColor: '#6b7280',
    confirmButtonText: 'Sí, eliminar',
    cancelButtonText: 'Cancelar',
  });
});

test('its groups stay, and a page without the dialog kit goes on', () => {
  expect(Reflect.set(catalogo, 'crud', {})).toBe(false);
  expect(Reflect.deleteProperty(catalogo, 'crud')).toBe(false);
  expect(() => catalogo.alert.success('Guardado')).not.toThrow();
});
