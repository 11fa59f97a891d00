import { expect, test } from 'vitest';
import { sumar } from '../../agrupar';
import { abrirPrueba } from '../../servidor-de-prueba';

test("a student's account adds up, and a guardian reads only that of his own children", async () => {
  const servidor = await abrirPrueba();
  const control = servidor.como('control', 'personal');
  const tutor = servidor.como('tutor', 'tutor');
  const cuentaDe = (usuario: string) =>
    `/api/cobranza/estado-cuenta/${servidor.como(usuario, 'alumno').cuenta.id.replace('alumno-', '')}`;

  const { data } = await control.pedir('GET', cuentaDe('alumno.riesgo'));
  const total = (campo: string) => sumar(data.cargos, (cargo: Record<string, number>) => cargo[campo] ?? 0);
  expect(total('Monto_Original') - total('Monto_Pagado')).toBe(data.saldo_total);
  expect(data.totales.cargos_vencidos).toBeGreaterThan(0);
  expect(sumar(data.pagos, ({ Monto }: { Monto: number }) => Monto)).toBe(data.totales.total_pagado);

  expect(await tutor.pedir('GET', cuentaDe('alumno'))).toMatchObject({ success: true });
  expect(await tutor.pedir('GET', cuentaDe('alumno.riesgo'))).toMatchObject({ estado: 403 });
});
