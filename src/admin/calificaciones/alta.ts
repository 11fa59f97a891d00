import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { empezarAAbrir } from '../../runtime/dialogos/apertura';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { pedirCiclosActivos } from '../comun/datos/ciclos';
import { crearPeriodo } from '../comun/datos/periodos';
import { exigirFinPosterior } from '../comun/periodos';

/** Prepares the form that adds a period to the active cycle. Gives the function that opens it. */
export function prepararAlta(alGuardar: () => unknown) {
  exigirFinPosterior('periodo-inicio', 'periodo-fin');
  const ficha = prepararFicha<{ idCiclo: string }>('ficha-periodo', {
    titulo: () => 'Nuevo período',
    async guardar(datos, nuevo) {
      await crearPeriodo(datos, nuevo?.idCiclo ?? '');
      return 'Período creado correctamente';
    },
    alGuardar,
  });
  return async () => {
    const sePuedeAbrir = empezarAAbrir();
    try {
      const [ciclo] = await pedirCiclosActivos();
      if (!sePuedeAbrir()) return;
      if (ciclo) await ficha.abrir({ idCiclo: ciclo.id });
      else mostrarNotificacion('No hay ciclo escolar activo. Configúrelo primero.', 'warning');
    } catch (error) {
      console.warn('[Tesmor] Sin el ciclo activo:', error);
      if (sePuedeAbrir()) mostrarNotificacion('Error al obtener ciclo activo', 'error');
    }
  };
}
