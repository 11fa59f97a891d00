import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { cicloDeHoy } from '../../runtime/datos/ciclo-de-hoy';
import { empezarAAbrir } from '../../runtime/dialogos/apertura';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { campoPorId, escribir } from '../../runtime/elementos';
import { hoy } from '../../runtime/formato/fecha';
import { type Ciclo, pedirCiclosActivos } from '../comun/datos/ciclos';
import { crearPeriodo } from '../comun/datos/periodos';
import { exigirFinPosterior } from '../comun/periodos';

/**
 * Gives the active cycle in which the period's first day lies; before there is one, or in none of them, that of today.
 */
const cicloPara = (ciclos: readonly Ciclo[], inicio: string): Ciclo | undefined =>
  ciclos.find((uno) => inicio && uno.inicio <= inicio && inicio <= uno.fin) ?? cicloDeHoy(ciclos, hoy());

/** Prepares the form that adds a period to an active cycle, which it names. Gives the function that opens it. */
export function prepararAlta(alGuardar: () => unknown) {
  exigirFinPosterior('periodo-inicio', 'periodo-fin');
  let ciclos: Ciclo[] = [];
  const inicio = campoPorId('periodo-inicio');
  const nombrarCiclo = () => {
    const ciclo = cicloPara(ciclos, inicio.value);
    escribir('periodo-ciclo', ciclo?.nombre || ciclo?.id || '');
  };
  for (const cambio of ['input', 'change']) inicio.addEventListener(cambio, nombrarCiclo);
  const ficha = prepararFicha('ficha-periodo', {
    titulo: () => 'Nuevo período',
    alAbrir: nombrarCiclo,
    async guardar(datos) {
      await crearPeriodo(datos, cicloPara(ciclos, inicio.value)?.id ?? '');
      return 'Período creado correctamente';
    },
    alGuardar,
  });
  return async () => {
    const sePuedeAbrir = empezarAAbrir();
    try {
      const activos = await pedirCiclosActivos();
      if (!sePuedeAbrir()) return;
      ciclos = activos;
      if (ciclos.length) await ficha.abrir();
      else mostrarNotificacion('No hay ciclo escolar activo. Configúrelo primero.', 'warning');
    } catch (error) {
      console.warn('[Tesmor] Sin el ciclo activo:', error);
      if (sePuedeAbrir()) mostrarNotificacion('Error al obtener ciclo activo', 'error');
    }
  };
}
