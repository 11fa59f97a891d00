import { confirmar } from '../../runtime/avisos/confirmacion';
import { empezo } from '../../runtime/datos/ciclo-de-hoy';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { campoPorId, porId } from '../../runtime/elementos';
import { formatearFecha, hoy } from '../../runtime/formato/fecha';
import { type Ciclo, guardarCiclo, pedirCiclos } from '../comun/datos/ciclos';
import { exigirFinPosterior } from '../comun/periodos';

/** Number of evaluation periods and school level that most cycles have. */
const PERIODOS = '3';
const NIVEL = 'AMBOS';

/**
 * Asks before a year that has been given gets the days of a later one: what was recorded in it would belong to none.
 */
async function aceptaOtrosDias(ciclo: Ciclo, inicio = ''): Promise<boolean> {
  if (!ciclo.fin || !empezo(ciclo, hoy()) || inicio <= ciclo.fin) return true;
  return confirmar({
    titulo: '¿Es otro ciclo escolar?',
    texto: `${ciclo.nombre} fue del ${formatearFecha(ciclo.inicio)} al ${formatearFecha(ciclo.fin)}. Con estas fechas, las asistencias de esos días dejan de verse. Para el ciclo que empieza, cancela y usa "Nuevo ciclo".`,
    confirmar: 'Sí, cambiar las fechas',
    enfocaCancelar: true,
  });
}

/** First month in which what ends makes way for another school year, not for the second half of this one. */
const JUNIO = 6;

/** Names the school year that comes next, "2027-2028". How schools call a year's second half, they alone know. */
export function proponerNombre(ciclos: readonly Pick<Ciclo, 'nombre' | 'fin'>[]): string {
  const ultimo = [hoy(), ...ciclos.map(({ fin }) => fin)].sort().at(-1) ?? '';
  const [ano = 0, mes = 0] = ultimo.split('-').map(Number);
  const inicio = mes < JUNIO ? ano - 1 : ano;
  const nombre = `${inicio}-${inicio + 1}`;
  return ciclos.some((uno) => uno.nombre.includes(nombre)) ? '' : nombre;
}

/** Prepares the form that adds and corrects a school year. */
export function prepararDialogo(ciclos: () => readonly Ciclo[], alGuardar: () => unknown) {
  exigirFinPosterior('ciclo-inicio', 'ciclo-fin');
  const ficha = prepararFicha<Ciclo>('ficha-ciclo', {
    titulo: (ciclo) => (ciclo ? 'Editar ciclo escolar' : 'Nuevo ciclo escolar'),
    alAbrir(ciclo) {
      if (ciclo) return;
      porId('ciclo-periodos', HTMLSelectElement).value = PERIODOS;
      campoPorId('nombre-del-ciclo').value = proponerNombre(ciclos());
    },
    campos: (ciclo) => ({
      ...ciclo,
      periodosPlaneados: ciclo.periodosPlaneados || PERIODOS,
      nivel: ciclo.nivel || NIVEL,
    }),
    releer: async ({ id }) => (await pedirCiclos()).find((uno) => uno.id === id),
    async guardar(datos, ciclo) {
      if (ciclo && !(await aceptaOtrosDias(ciclo, datos.inicio))) return false;
      await guardarCiclo(datos, ciclo?.id);
      return `El ciclo ${datos.nombre} ha sido ${ciclo ? 'actualizado' : 'creado'} correctamente`;
    },
    alGuardar,
  });
  return { nuevo: () => ficha.abrir(), editar: (ciclo: Ciclo) => ficha.abrir(ciclo) };
}
