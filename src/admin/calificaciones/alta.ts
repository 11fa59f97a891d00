import { prepararFicha } from '../../runtime/dialogos/ficha';
import { pedirCiclosActivos } from '../comun/datos/ciclos';
import { crearPeriodo } from '../comun/datos/periodos';
import { exigirFinPosterior } from '../comun/periodos';

/** Where the active cycle gets one more period. Gives what opens it. */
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
  async function pedirCicloActivo() {
    const [ciclo] = await pedirCiclosActivos();
    if (!ciclo) throw new Error('No hay ciclo escolar activo. Configúrelo primero.');
    return { idCiclo: ciclo.id };
  }
  return () => ficha.abrir(pedirCicloActivo);
}
