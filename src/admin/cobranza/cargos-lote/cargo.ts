import { escribir } from '../../../runtime/elementos';
import { formatearMoneda } from '../../../runtime/formato/dinero';
import { leerMonto } from '../../../runtime/formato/monto';
import { prepararFormulario } from '../../../runtime/formulario/formulario';
import { textoElegido } from '../../../runtime/formulario/texto-elegido';
import type { Ciclo } from '../../comun/datos/ciclos';
import type { Concepto } from '../../comun/datos/cobranza/conceptos';
import { ofrecerLoCreado } from '../../comun/por-crear';
import { opcionDeCiclo } from '../comun/opciones';
import { prepararPrecio } from '../comun/precio-elegido';
import type { Precios } from '../comun/precios';
import type { Cargo } from './pasos';

export const conSuMonto = ({ nombre, monto }: Concepto) => `${nombre} - ${formatearMoneda(monto)}`;

/** Prepares the form that describes the charge. Gives the function that fills its lists. */
export function prepararCargo(alSeguir: (cargo: Cargo) => void) {
  const precio = prepararPrecio({ concepto: 'concepto', ciclo: 'ciclo', vence: 'vence' });
  const { concepto, ciclo } = precio;

  function mostrarPrecio(): void {
    const elegido = precio.elegido();
    const deDonde = elegido?.esDelCiclo ? 'Monto del concepto en este ciclo' : 'Monto base del concepto';
    escribir(
      'monto-ayuda',
      elegido ? `${deDonde}: ${formatearMoneda(elegido.monto)}` : 'Dejar vacío para usar el monto del concepto',
    );
    precio.proponerVencimiento();
  }

  function ofrecerConceptos(): void {
    const enUso = precio.delCiclo().filter(({ activo }) => activo);
    ofrecerLoCreado(
      'conceptos',
      concepto,
      enUso.map((uno) => ({ id: uno.id, nombre: conSuMonto(uno) })),
    );
    mostrarPrecio();
  }

  concepto.addEventListener('change', mostrarPrecio);
  ciclo.addEventListener('change', ofrecerConceptos);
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
  return (precios: Precios, ciclos: Ciclo[]) => {
    precio.conocer(precios, ciclos);
    ofrecerLoCreado('ciclos', ciclo, ciclos.map(opcionDeCiclo));
    ofrecerConceptos();
  };
}
