/*
 * Checks the security widgets of the dashboard on one server that both tests share, so entries
 * left by the first are still there in the second. The log is read newest first.
 */
import { expect, test } from 'vitest';
import { abrirPrueba } from '../../servidor-de-prueba';

const servidor = await abrirPrueba();
const admin = servidor.como('admin', 'personal');
const leer = async (que: string) => (await admin.pedir('GET', `/api/dashboard/${que}`)).data;

test('a wrong password and a change that is refused are alerts at once; what the staff change is audited', async () => {
  const antes = await leer('alertas-seguridad');
  await servidor.pedir('POST', '/api/v2/auth/personal', { identifier: 'finanzas', password: 'nada' });
  await servidor.como('docente', 'profesor').pedir('POST', '/api/justificaciones', {});
  // The refused change came last and therefore heads the list, with the failed sign-in after it.
  // The rest must equal the earlier list, so reading alerts adds none.
  const [rechazo, fallida, ...anteriores] = await leer('alertas-seguridad');
  expect(rechazo).toMatchObject({ Usuario: 'docente', Severidad: 'Error', Recurso: 'justificaciones' });
  expect(fallida).toMatchObject({ Usuario: 'finanzas', Severidad: 'Warning' });
  expect(anteriores).toEqual(antes);

  await admin.pedir('PUT', '/api/dashboard/preferences', { activeWidgets: [] });
  // The teacher's refused request is still the newest entry, so saving one's own widgets leaves no
  // trace in the audit.
  expect((await leer('auditoria-reciente'))[0]).toMatchObject({ Usuario: 'docente', Exitoso: false });
  const [entradas] = (await leer('resumen-seguridad')).filter(
    ({ TipoEvento }: Record<string, string>) => TipoEvento === 'Inicio de sesión',
  );
  expect(entradas.Exitosos + entradas.Fallidos).toBe(entradas.TotalEventos);
});

test('one school has three marks without a date', async () => {
  const { data } = await servidor.como('admin', 'personal', 'tolmera').pedir('GET', '/api/dashboard/salud-datos');
  expect(data).toMatchObject({ RegistrosFechaNula: 3, RegistrosHorarioNulo: 0 });
  // The first school has none, which shows that the count stays within one school.
  expect(await leer('salud-datos')).toMatchObject({ RegistrosFechaNula: 0 });
});
