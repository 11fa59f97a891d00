import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { hayDialogo } from '../../runtime/dialogos/abierto';
import { enfocar } from '../../runtime/dialogos/enfoque';
import { botonPorId, campoPorId, estaAbierto, mostrar, porId } from '../../runtime/elementos';
import { type Datos, leerFormulario, ponerEnFormulario } from '../../runtime/formulario/campos';
import { prepararFormulario } from '../../runtime/formulario/formulario';
import { respetarLoAjeno } from '../../runtime/formulario/lo-ajeno';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { alPedirGuardar } from '../comun/atajos';
import { alCargar } from '../comun/datos/leer';
import { type AjustesWhatsApp, guardarAjustes, pedirAjustes } from '../comun/datos/whatsapp';
import { mostrarEstado } from './estado';

const FORMULARIO = 'ajustes';
/** Milliseconds that count where the field is empty. */
const PLAZO_SIN_ESCRIBIR = 10_000;

const loAjeno = respetarLoAjeno(FORMULARIO);

/** Notes what the school has. Typed text stays, but for the key, which is never shown. */
function anotar(ajustes: AjustesWhatsApp): void {
  loAjeno.anotar(ajustes);
  const clave = campoPorId('ajustes-clave');
  clave.value = '';
  clave.required = !ajustes.hayClave;
  clave.placeholder = ajustes.hayClave ? 'Clave guardada, no se muestra' : 'Aún no hay clave guardada';
  mostrarEstado(ajustes);
}

const leer = ({ baseUrl = '', numero = '', plantilla = '', idioma, timeout = '', activa }: Datos) => ({
  baseUrl,
  numero,
  plantilla,
  idioma: idioma || 'es',
  timeout: Number.parseInt(timeout, 10) || PLAZO_SIN_ESCRIBIR,
  activa: Boolean(activa),
});

/** Saves what this person changed. The rest goes out as it is by now: a colleague may have paused sending. */
async function guardar({ clave = '' }: Datos): Promise<void> {
  loAjeno.ponerAlDia(await alCargar(pedirAjustes(), 'Error al guardar configuración.'));
  const ajustes = leer(leerFormulario(FORMULARIO));
  ponerEnFormulario(FORMULARIO, ajustes);
  await guardarAjustes(ajustes, clave);
  anotar({ ...ajustes, hayClave: true });
  void abrirDialogo({
    icono: 'success',
    titulo: '¡Guardado!',
    texto: 'La configuración de WhatsApp Infobip ha sido actualizada correctamente.',
    confirmar: 'OK',
  });
  enfocar(botonPorId('guardar-ajustes'));
}

/** Shows the form once the school's settings are there: a save of others would cut off its messages. */
export function prepararAjustes(): Promise<void> {
  prepararFormulario(FORMULARIO, { mientras: 'Guardando...', guardar });
  alPedirGuardar(
    () => porId(FORMULARIO, HTMLFormElement).requestSubmit(),
    () => !hayDialogo() && estaAbierto('credenciales') && estaAbierto(FORMULARIO),
  );
  mostrarEstado();
  return cargarEn(porId('lectura-de-ajustes'), pedirAjustes, (ajustes) => {
    ponerEnFormulario(FORMULARIO, ajustes);
    anotar(ajustes);
    mostrar(true, FORMULARIO);
    return '';
  });
}
