import { mostrarNotificacion } from '../avisos/notificacion';
import { escribir, porId } from '../elementos';
import { type Archivos, type Datos, llenarFormulario } from '../formulario/campos';
import { botonPrincipal, prepararFormulario } from '../formulario/formulario';
import { traerParaAbrir } from './apertura';
import { prepararPanel } from './panel';

interface OpcionesFicha<Registro> {
  /** Of the panel: "Agregar alumno", "Editar alumno". A new record is none yet. */
  titulo: (registro?: Registro) => string;
  /** Of the main button, where that depends on the record. */
  boton?: (registro?: Registro) => string;
  /** What else depends on the record: a number that can no longer be changed, a line with its name. */
  alAbrir?: (registro?: Registro) => void;
  /** What the main button says meanwhile. */
  mientras?: string;
  /** Gives what is said then, most often the server's message. For the rest `prepararFormulario` holds. */
  guardar: (datos: Datos, registro: Registro | undefined, archivos: Archivos) => Promise<string | false>;
  /** Shows what was saved: `lista.recargar`. */
  alGuardar?: () => unknown;
}

export interface Ficha<Registro> {
  /** Opens for a new record, for one that is at hand, or for one that the server is asked for first. */
  abrir: (registro?: Registro | (() => Promise<Registro>)) => Promise<void>;
}

/**
 * A record's form in a side panel, for new records and for those that are there: its fields carry the names under which
 * the record holds their values.
 */
export function prepararFicha<Registro extends object>(
  id: string,
  { titulo, boton, alAbrir, mientras = 'Guardando...', guardar, alGuardar }: OpcionesFicha<Registro>,
): Ficha<Registro> {
  const panel = prepararPanel(id);
  const formulario = porId(id).querySelector('form')?.id ?? '';
  let abierto: Registro | undefined;
  prepararFormulario(formulario, {
    mientras,
    async guardar(datos, archivos) {
      const dicho = await guardar(datos, abierto, archivos);
      if (dicho === false) return false;
      panel.cerrar();
      mostrarNotificacion(dicho || 'Registro guardado', 'success');
      void alGuardar?.();
      return true;
    },
  });
  return {
    async abrir(registro) {
      const traido = await traerParaAbrir<Registro | undefined>(registro);
      if (!traido) return;
      abierto = traido.registro;
      escribir(`${id}-titulo`, titulo(abierto));
      if (boton) botonPrincipal(porId(formulario, HTMLFormElement)).textContent = boton(abierto);
      llenarFormulario(formulario, { ...abierto });
      alAbrir?.(abierto);
      panel.abrir();
    },
  };
}
