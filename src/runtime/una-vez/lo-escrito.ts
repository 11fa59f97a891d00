import { normalizarTextoBusqueda } from '../formato/busqueda';
import { leerMonto } from '../formato/monto';
import type { Datos } from '../formulario/campos';
import { esOpcion } from '../formulario/opciones';

const plano = (texto: unknown) => normalizarTextoBusqueda(texto).replace(/\s+/g, ' ');

function dice(valor: unknown, escrito = ''): boolean {
  if (typeof valor === 'number') return leerMonto(escrito) === valor;
  return typeof valor === 'boolean' ? Boolean(escrito) : plano(valor) === plano(escrito);
}

/** Tells whether a record holds what a form's fields say. Fields that the record leaves empty don't count. */
export const tieneLoEscrito = (registro: object, datos: Datos): boolean =>
  Object.entries(registro).every(([campo, dato]) => {
    const valor = esOpcion(dato) ? dato.id : dato;
    return !(campo in datos) || !valor || dice(valor, datos[campo]);
  });
