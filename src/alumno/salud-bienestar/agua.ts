import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { boton, campo, escribir } from '../../runtime/elementos';

const LITROS_POR_KILO = 0.035;
const PESO_SUPUESTO = 65;
const MINIMO = 30;
const MAXIMO = 150;

/** Litres a day for a weight as it was typed, or nothing for one that must be a slip. */
export function litrosDe(escrito: string): string | undefined {
  const peso = Number.parseFloat(escrito) || PESO_SUPUESTO;
  return peso < MINIMO || peso > MAXIMO ? undefined : (peso * LITROS_POR_KILO).toFixed(1);
}

/** The first digit or two of a weight that is being typed are no mistake yet. */
const puedeSeguir = (escrito: string) => Number(escrito) * 10 <= MAXIMO;

export function initHydrationCalculator(): void {
  const peso = campo('sb-input-weight');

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
  boton('btn-calc-water').addEventListener('click', () => calcularAgua(true));
  calcularAgua(false); // who goes back finds the weight as they left it
}
