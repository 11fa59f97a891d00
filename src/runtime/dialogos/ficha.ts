import { mostrarNotificacion } from '../avisos/notificacion';
import { escribir, porId } from '../elementos';
import { type Archivos, type Datos, leerFormulario, llenarFormulario } from '../formulario/campos';
import { botonPrincipal, prepararFormulario } from '../formulario/formulario';
import { respetarLoAjeno } from '../formulario/lo-ajeno';
import { traerParaAbrir } from './apertura';
import { prepararPanel } from './panel';

interface OpcionesFicha<Registro> {
  /** Of the panel: "Agregar alumno", "Editar alumno". A new record is none yet. */
  titulo: (registro?: Registro) => string;
  /** Of the main button, where that depends on the record. */
  boton?: (registro?: Registro) => string;
  /** What else depends on the record: a number that can no longer be changed, a line with its name. */
  alAbrir?: (registro?: Registro) => void;
  /**
   * Asks for the record as it is now. Somebody else may have saved it while the form was open: what this person left alone
   * goes out as it is by then.
   */
  releer?: (registro: Registro) => Promise<Registro | undefined>;
  /** What the fields show of a record, where it doesn't hold that under their names. */
  campos?: (registro: Registro) => object;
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
  {
    titulo,
    boton,
    alAbrir,
    releer,
    campos = (uno) => uno,
    mientras = 'Guardando...',
    guardar,
    alGuardar,
  }: OpcionesFicha<Registro>,
): Ficha<Registro> {
  const panel = prepararPanel(id);
  const formulario = porId(id).querySelector('form')?.id ?? '';
  let abierto: Registro | undefined;
  const loAjeno = respetarLoAjeno(formulario);

  prepararFormulario(formulario, {
    mientras,
    async guardar(_, archivos) {
      const ahora = abierto && releer && (await releer(abierto));
      if (ahora) {
        loAjeno.ponerAlDia(campos(ahora));
        abierto = ahora;
      }
      const dicho = await guardar(leerFormulario(formulario), abierto, archivos);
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
      llenarFormulario(formulario, { ...(abierto && campos(abierto)) });
      alAbrir?.(abierto);
      loAjeno.anotar(abierto && campos(abierto));
      panel.abrir();
    },
  };
}
