import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { COLORES, resolveModuleHeroTheme } from './tema';

test.each([
  ['/admin/asistencia-clases.html', 'Control de asistencia', 'AST-01'],
  ['/alumnos/dashboard.html', 'Portal estudiantil', 'EST-01'],
  ['/profesor/alumnos.html', 'Comunidad estudiantil', 'ALU-01'],
  ['/admin/Seguimiento_ABC/index.html', 'Seguimiento y convivencia', 'EWS-ABC'],
  ['/tutor/estado-cuenta.html', 'Finanzas y cobranza', 'FIN-01'],
  ['/tutor/clases.html', 'Gestión académica', 'ACA-01'],
  ['/tutor/dashboard.html', 'Portal de tutores', 'TUT-01'],
  ['/admin/caja-notificaciones.html', 'Comunicación institucional', 'COM-01'],
  ['/admin/monitoreo.html', 'Dirección y control', 'ADM-01'],
  ['/profesor/pantalla-qr.html', 'Control de acceso y QR', 'BIO-QR'],
  ['/profesor/dashboard.html', 'Portal docente', 'DOC-01'],
])('%s belongs to "%s" (%s)', (ruta, shortName, codeTag) => {
  expect(resolveModuleHeroTheme(ruta)).toMatchObject({ shortName, codeTag });
});

test('a menu entry wears the colours of the module that it opens', () => {
  const estilos = readFileSync('src/shell/menu/colores.css', 'utf8');
  for (const [modulo, { colorHex, dotColor, pillBg, pillBorder, pillText }] of Object.entries(COLORES)) {
    const propias = estilos.split(`[data-modulo="${modulo}"]`)[1]?.split('}')[0] ?? '';
    const colores = [...propias.matchAll(/--item-\w+: (#\w+)/g)].map(([, color]) => color?.toLowerCase());
    expect(colores).toEqual([colorHex, dotColor, pillBg, pillBorder, pillText].map((color) => color.toLowerCase()));
  }
});
