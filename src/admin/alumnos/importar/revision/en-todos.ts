// Changes all students of a list at once. Each change says what came of it, and tells whether there was any.
import { agrupar } from '../../../../runtime/agrupar';
import { confirmar } from '../../../../runtime/avisos/confirmacion';
import { abrirDialogo } from '../../../../runtime/avisos/dialogo';
import { enumerar, pluralizar } from '../../../../runtime/formato/texto';
import type { Fila, Informe } from '../../../comun/datos/importacion';
import { esCierta, PARTES, puedeSer } from '../clases/clase-escrita';
import { loQueDice, type Pista } from '../clases/pistas';
import { nombreDeClase } from './clase-dada';
import { claseDeTodos, pistasLibres } from './en-revision';
import { olvidarRespuestas } from './preguntas';
import { repararSexo, sigueEnSuClase } from './revision';

export function repararTodos({ filas }: Informe): boolean {
  if (!filas.filter(repararSexo).length) {
    void abrirDialogo({
      icono: 'info',
      titulo: 'Nada que reparar automáticamente',
      texto: 'Estas filas necesitan que corrijas sus datos a mano.',
    });
    return false;
  }
  void abrirDialogo({
    icono: 'success',
    titulo: '¡Auto-reparación completada!',
    texto: 'Se resolvieron las discrepancias biológicas conciliando el género oficial desde el CURP.',
    cierraEn: 2500,
  });
  return true;
}

/**
 * Tells whether students who get one class may belong to several: the list has several names for it, says another one,
 * or none, or tells them apart in a column that nobody has used.
 */
function puedenSerVarias(filas: readonly [Fila, ...Fila[]], pistas: readonly Pista[]): boolean {
  if (filas.length < 2) return false;
  const escritas = [...new Set(filas.map(({ claseEscrita }) => claseEscrita))];
  const { clase } = filas[0];
  if (escritas.some(({ nombre, posibles }) => !nombre || !posibles.some((una) => puedeSer(una, clase)))) return true;
  if (escritas.every(({ posibles }) => esCierta(posibles))) return false;
  const numeros = filas.map(({ fila }) => fila);
  return escritas.length > 1 || pistas.some((una) => loQueDice(una, numeros).length > 1);
}

/** Asks where students may end up in one class who belong to several. */
export async function aceptaJuntar(filas: readonly Fila[]): Promise<boolean> {
  const pistas = pistasLibres();
  const porElegir = filas.filter((fila) => !fila.claseDada && !sigueEnSuClase(fila));
  const juntas = agrupar(porElegir, ({ clase }) => nombreDeClase(clase)).filter(([, suyas]) =>
    puedenSerVarias(suyas, pistas),
  );
  if (!juntas.length) return true;
  const quedaran = juntas.map(([clase, { length }]) => `${pluralizar(length, 'alumno', 'alumnos')} en ${clase}`);
  const escritas = new Set(juntas.flatMap(([, suyas]) => suyas.map(({ claseEscrita }) => claseEscrita.nombre)));
  const nombres = [...escritas].filter(Boolean).map((nombre) => `«${nombre}»`);
  const titulos = pistas.map(({ titulo }) => `«${titulo}»`);
  return confirmar({
    titulo: '¿Todos en el mismo lugar?',
    texto: [
      `Quedarán ${enumerar(quedaran, 10)}.`,
      nombres.length && `La lista los llama ${enumerar(nombres, 10)}.`,
      titulos.length &&
        `También trae ${enumerar(titulos, 10)}, y nadie lo ha usado: si ahí está su grupo, márcalo arriba.`,
    ]
      .filter(Boolean)
      .join(' '),
    confirmar: 'Sí, todos juntos',
    cancelar: 'Revisar',
    enfocaCancelar: true,
    tono: 'precaucion',
  });
}

/** Gives everybody what is chosen for all, also those for whom something else was chosen. */
export function asignarATodos({ filas }: Informe): boolean {
  const elegidas = PARTES.filter((parte) => claseDeTodos()[parte]);
  if (!elegidas.length) {
    void abrirDialogo({
      icono: 'info',
      titulo: 'Selecciona opciones',
      texto: 'Elige un Grado, Grupo o Turno en los selectores antes de pulsar "Asignar a todos".',
    });
    return false;
  }
  elegidas.forEach(olvidarRespuestas);
  for (const fila of filas) fila.claseDada = undefined;
  void abrirDialogo({
    icono: 'success',
    titulo: '¡Asignación completada!',
    texto: `Se aplicaron los parámetros seleccionados a todos los ${filas.length} alumnos.`,
    cierraEn: 2000,
  });
  return true;
}
