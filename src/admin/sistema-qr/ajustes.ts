import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { mostrar, porId } from '../../runtime/elementos';
import { type Datos, leerFormulario, llenarFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { respetarLoAjeno } from '../../runtime/formulario/lo-ajeno';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { alCargar } from '../comun/datos/leer';
import { type ConfiguracionQr, guardarConfiguracion, pedirConfiguracion } from '../comun/datos/sistema-qr';

const FORMULARIO = 'ajustes';

const loAjeno = respetarLoAjeno(FORMULARIO);

function llenar(configuracion: ConfiguracionQr) {
  llenarFormulario(FORMULARIO, configuracion);
  loAjeno.anotar(configuracion);
  mostrar(true, FORMULARIO);
  return '';
}

/** Shows the form once the school's settings are there: a save of others would change how everybody's codes work. */
export function cargarConfiguracion(): Promise<void> {
  mostrar(false, FORMULARIO);
  return cargarEn(porId('lectura-de-ajustes'), pedirConfiguracion, llenar);
}

const leer = ({ expiracion = '', refresco = '', horasDeLote = '', sinConexion, soloVinculados }: Datos) => ({
  expiracion,
  refresco,
  horasDeLote,
  sinConexion: Boolean(sinConexion),
  soloVinculados: Boolean(soloVinculados),
});

/** Saves what this person changed; the rest goes out as it is by now. */
async function guardar(): Promise<void> {
  loAjeno.ponerAlDia(await alCargar(pedirConfiguracion(), 'Error al guardar configuración'));
  const configuracion = leer(leerFormulario(FORMULARIO));
  await guardarConfiguracion(configuracion);
  loAjeno.anotar(configuracion);
  mostrarNotificacion('Configuración guardada correctamente', 'success');
}

export const prepararAjustes = () => prepararFormulario(FORMULARIO, { mientras: 'Guardando...', guardar });
