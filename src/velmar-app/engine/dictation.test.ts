/*
 * Checks the rewriting of spoken Spanish into task titles, run as whole sentences through
 * polishDictation and, further down, as bare spelling repairs through tidyDictationText. The table
 * gives the sentence, the expected title and the word counts before and after. The default limit
 * of six words applies, as no other is passed.
 */
import { expect, test } from 'vitest';
import { polishDictation, tidyDictationText } from './dictation';

// "Ensayo de danza martes jueves y sábado" has seven words, so it is cut after "y". That "y" is
// dropped, then put back before "jueves", because the last three words hold no connector and so
// read as a list. "Por favor" would be stripped to nothing and therefore falls back to the
// original.
test.each([
  ['Oye Velmar, recuérdame comprar pan', 'Comprar pan', 5, 2],
  [
    'eh, necesito que me recuerdes que tengo que terminar de redactar el informe trimestral de ventas para el cliente',
    'Redactar informe trimestral de ventas',
    19,
    5,
  ],
  ['hacer el pago del recibo de luz sin falta', 'Pagar recibo de luz', 9, 4],
  ['mandar un whatsapp a mi mama sobre la cena del sabado', 'Escribir a mamá sobre cena', 11, 5],
  ['porfa anota en el buzón que debo de llamar a mi papa', 'Llamar a mi papá', 12, 4],
  [
    'revisar revisar la presentacion presentacion del modulo de programacion',
    'Revisar presentación del módulo de programación',
    9,
    6,
  ],
  ['está está listo', 'Está listo', 3, 2],
  ['preparar examen de historia, geografia e ingles del lunes', 'Preparar examen de historia y geografia', 9, 6],
  ['comprar leche, pan, huevos y', 'Comprar leche, pan, huevos y', 5, 5],
  ['recuérdame quemar los documentos', 'Quemar los documentos', 4, 3],
  ['que no se me olvide devolver el libro de la biblioteca', 'Devolver el libro de la biblioteca', 11, 6],
  ['este este documento', 'Documento', 3, 1],
  ['revisar este documento', 'Revisar documento', 3, 2],
  ['llamar a Juan Perez y Maria Lopez mañana temprano sin falta', 'Llamar a juan Pérez y maria', 11, 6],
  ['tesmor api sql del velmar', 'TESMOR API SQL del Velmar', 5, 5],
  ['sesion de estudio de television', 'Sesión de estudio de televisión', 5, 5],
  ['dedicar 30 min a repasar álgebra', 'Repasar álgebra', 6, 2],
  ['tengo que ir a la tienda a comprar pan y leche', 'Comprar pan y leche', 11, 4],
  ['necesito ir a la papelería por una cartulina verde', 'Ir a papelería por cartulina verde', 9, 6],
  ['tengo que ir a correr', 'Correr', 5, 1],
  ['quiero ir a París', 'Ir a parís', 4, 3],
  ['voy a la papelería a imprimir el trabajo', 'Voy a papelería a imprimir trabajo', 8, 6],
  ['ensayo de danza martes jueves y sábado', 'Ensayo de danza martes y jueves', 7, 6],
  ['comprar 3 metros de tela y 2 carretes de hilo', 'Comprar 3 metros de tela', 10, 5],
  ['por favor', 'Por favor', 2, 2],
])('"%s" becomes "%s"', (dictated, title, before, after) => {
  // The rows that keep their length, such as "tesmor api sql del velmar", expect fueCondensado to
  // be false even though the spelling changed.
  expect(polishDictation(dictated, 'TAREA')).toMatchObject({
    textoOriginal: dictated,
    textoPerfeccionado: title,
    palabrasOriginales: before,
    palabrasFinales: after,
    fueCondensado: after < before,
  });
});

// Blank input must count as zero words, not as one empty word.
test('nothing said gives nothing', () => {
  expect(polishDictation('   ', 'TAREA')).toEqual({
    textoOriginal: '',
    textoPerfeccionado: '',
    palabrasOriginales: 0,
    palabrasFinales: 0,
    fueCondensado: false,
    categoriaDetectada: 'ESTUDIO',
    palabrasClaveDetectadas: [],
    confianzaCategoria: 0,
    origenIA: 'velmar_local_polisher',
  });
});

// A pair is replaced as a whole and the search goes on behind it, so of three times "ve" two
// remain. The lone hyphen goes with the trailing marks, while the question mark stays.
test.each([
  ['¿ya hay accion?', '¿Ya hay acción?'],
  ['ve ve ve', 'Ve ve'],
  ['haser la targeta - ', 'Hacer la tarjeta'],
])('"%s" is tidied to "%s"', (text, tidy) => {
  expect(tidyDictationText(text)).toBe(tidy);
});
