import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { botonPorId, campoPorId, escribir } from '../../runtime/elementos';

const LITROS_POR_KILO = 0.035;
const PESO_SUPUESTO = 65;
const MINIMO = 30;
const MAXIMO = 150;

/** Gives the litres a day for a typed weight, or nothing for one that must be a slip. */
export function litrosDe(escrito: string): string | undefined {
  const peso = Number.parseFloat(escrito) || PESO_SUPUESTO;
  return peso < MINIMO || peso > MAXIMO ? undefined : (peso * LITROS_POR_KILO).toFixed(1);
}

/** Tells whether more digits may still make a sound weight: "6" is no mistake yet. */
const puedeSeguir = (escrito: string) => Number(escrito) * 10 <= MAXIMO;

export function prepararAgua(): void {
  const peso = campoPorId('sb-input-weight');

  const calcularAgua = (yaTermino: boolean) => {
    const litros = litrosDe(peso.value);
    const esError = !litros && (yaTermino || !puedeSeguir(peso.value));
    escribir('sb-water-result', litros ? `${litros} L / día` : '—');
    escribir('sb-input-weight-error', esError ? `Escribe un peso entre ${MINIMO} y ${MAXIMO} kg.` : '');
    peso.ariaInvalid = String(esError);
    if (litros && yaTermino) mostrarNotificacion(`Meta de hidratación calculada: ${litros} L`, 'success');
  };

  peso.addEventListener('input', () => calcularAgua(false));
  peso.addEventListener('change', () => calcularAgua(true));
  botonPorId('btn-calc-water').addEventListener('click', () => calcularAgua(true));
  calcularAgua(false); // the browser may have filled in a former weight
}
