import { expect, test } from 'vitest';
import { campoPorId as campoDeLaPagina } from '../../runtime/elementos';
import { revisar } from '../../runtime/formulario/formulario';
import { campoDeNumero } from './campo-numero';

const ENTERO = 'Escribe un número entero.';
const DECIMAL = 'Escribe un número, por ejemplo 12.5.';

test.each([
  [0, '10', '10', ''],
  [0, ' 1,200 ', '1200', ''],
  [0, '10,5', '10,5', ENTERO],
  [0, '10.5', '10.5', ENTERO],
  [0, '1e3', '1e3', ENTERO],
  [0, '0', '0', 'El valor más bajo es 1.'],
  [0, '2001', '2001', 'El valor más alto es 2000.'],
  [0, '', '', ''],
  [1, '12,5', '12.5', ''],
  [1, '1,200.5', '1200.5', ''],
  [1, '12.55', '12.55', DECIMAL],
])('with %i decimals "%s" is handed over as "%s", or refused: %s', (decimales, escrito, queda, motivo) => {
  const numero = campoDeNumero({ id: 'horas', etiqueta: 'Horas', minimo: 1, maximo: 2000, decimales });
  document.body.innerHTML = `<form>${numero.markup}</form>`;
  const lugar = campoDeLaPagina('horas');
  lugar.value = escrito;
  expect(revisar(lugar.form as HTMLFormElement)).toBe(!motivo);
  expect([lugar.value, document.getElementById('horas-error')?.textContent]).toEqual([queda, motivo]);
});
