import { cicloDeHoy } from '../../../runtime/datos/ciclo-de-hoy';
import { escribir, porId } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { hoy } from '../../../runtime/formato/fecha';
import { leerMonto } from '../../../runtime/formato/monto';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { textoElegido } from '../../../runtime/formulario/texto-elegido';
import type { Ciclo } from '../../comun/datos/ciclos';
import type { Concepto } from '../../comun/datos/cobranza/conceptos';
import { ofrecerLoCreado } from '../../comun/por-crear';
import { opcionDeCiclo } from '../comun/opciones';
import type { Cargo } from './pasos';

export const conSuMonto = ({ nombre, monto }: Concepto) => `${nombre} - ${formatearMoneda(monto)}`;

/** Prepares the form that describes the charge. Gives the function that fills its lists. */
export function prepararCargo(alSeguir: (cargo: Cargo) => void) {
  const [concepto, ciclo] = [porId('concepto', HTMLSelectElement), porId('ciclo', HTMLSelectElement)];
  let conceptos: Concepto[] = [];
  concepto.addEventListener('change', () => {
    const elegido = conceptos.find(({ id }) => id === concepto.value);
    escribir(
      'monto-ayuda',
      elegido
        ? `Monto base del concepto: ${formatearMoneda(elegido.monto)}`
        : 'Dejar vacío para usar el monto base del concepto',
    );
  });
  prepararFormulario('cargo', {
    mientras: 'Siguiente',
    async guardar({ periodo, monto, vence, descripcion }) {
      alSeguir({
        idConcepto: concepto.value,
        idCiclo: ciclo.value,
        vence,
        descripcion,
        ciclo: textoElegido(ciclo.id),
        periodo: periodo ? Number(periodo) : undefined,
        monto: leerMonto(monto),
      });
    },
  });
  return (nuevos: Concepto[], ciclos: Ciclo[]) => {
    conceptos = nuevos.filter(({ activo }) => activo);
    ofrecerLoCreado(
      'conceptos',
      concepto,
      conceptos.map((uno) => ({ id: uno.id, nombre: conSuMonto(uno) })),
    );
    ofrecerLoCreado('ciclos', ciclo, ciclos.map(opcionDeCiclo));
    ciclo.value ||= cicloDeHoy(ciclos, hoy())?.id ?? '';
  };
}
