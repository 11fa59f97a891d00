import { mostrarNotificacion } from '../avisos/notificacion';
import { escribir, porId } from '../elementos';
import { type Archivos, type Datos, leerFormulario, llenarFormulario } from '../formulario/campos';
import { botonPrincipal, prepararFormulario } from '../formulario/formulario';
import { respetarLoAjeno } from '../formulario/lo-ajeno';
import { mostrarLoGuardado } from '../listas/renovacion';
import { empezarOtro } from '../una-vez/crear';
import { traerParaAbrir } from './apertura';
import { conQuien, deQuien, nombrarEnPanel } from './de-quien';
import { enfocado } from './enfoque';
import { prepararPanel } from './panel';

/** Words for what was saved, with something to pass on to somebody else: they stay until they are copied. */
interface ParaPasar {
  titulo: string;
  texto: string;
}

const PARA_COPIARLO_MS = 60_000;

function decir(dicho: string | ParaPasar, quien: string): void {
  if (typeof dicho === 'string')
    mostrarNotificacion(dicho || 'Registro guardado', 'success', { texto: conQuien(quien, dicho) });
  else mostrarNotificacion(dicho.titulo, 'success', { texto: dicho.texto, dura: PARA_COPIARLO_MS, seCierra: true });
}

interface OpcionesFicha<Registro> {
  /** Title of the panel: "Agregar alumno" without a record, "Editar alumno" with one. */
  titulo: (registro?: Registro) => string;
  /** Text of the main button, where that depends on the record. */
  boton?: (registro?: Registro) => string;
  /** Shows what else depends on the record: a number that can no longer be changed, a line with its name. */
  alAbrir?: (registro?: Registro) => void;
  /**
   * Asks for the record as it is now, before it is saved: somebody else may have changed it while the form was open.
   * What this person left alone stays as it is by then.
   */
  releer?: (registro: Registro) => Promise<Registro | undefined>;
  /** Gives the fields' values by name, where the record has other names for them. */
  campos?: (registro: Registro) => object;
  /** What the main button says while the record is saved. */
  mientras?: string;
  /** Saves, and gives the words for that, most often the server's. `false` and failures as in `prepararFormulario`. */
  guardar: (datos: Datos, registro: Registro | undefined, archivos: Archivos) => Promise<string | ParaPasar | false>;
  /** Shows what was saved: `lista.recargar`. */
  alGuardar?: () => unknown;
}

export interface Ficha<Registro> {
  /** Opens for a new record, for one that is at hand, or for one that the server is asked for first. */
  abrir: (registro?: Registro | (() => Promise<Registro>)) => Promise<void>;
}

/**
 * Runs a record's form in a side panel, for new records and for those that are there. Its fields carry the names under
 * which the record holds their values.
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
  let pulsado: Element | null = null;
  let quien = '';
  const loAjeno = respetarLoAjeno(formulario);

  prepararFormulario(formulario, {
    mientras,
    async guardar(_, archivos) {
      const ahora = abierto && releer && (await releer(abierto));
      if (ahora) {
        loAjeno.ponerAlDia(campos(ahora));
        abierto = ahora;
      }
      return guardar(leerFormulario(formulario), abierto, archivos);
    },
    async alGuardar(dicho) {
      await mostrarLoGuardado(alGuardar);
      panel.cerrar();
      decir(dicho, deQuien(pulsado) === quien ? quien : ''); // it may have got another name
    },
  });
  return {
    async abrir(registro) {
      const origen = enfocado(); // while the record comes, the focus may go on to another row
      const traido = await traerParaAbrir<Registro | undefined>(registro);
      if (!traido) return;
      abierto = traido.registro;
      empezarOtro();
      escribir(`${id}-titulo`, titulo(abierto));
      if (boton) botonPrincipal(porId(formulario, HTMLFormElement)).textContent = boton(abierto);
      llenarFormulario(formulario, { ...(abierto && campos(abierto)) });
      alAbrir?.(abierto);
      loAjeno.anotar(abierto && campos(abierto));
      pulsado = abierto ? origen : null;
      quien = deQuien(pulsado);
      nombrarEnPanel(id, quien);
      panel.abrir();
    },
  };
}
