import { html, render } from 'lit-html';
import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { fallo } from '../../../runtime/avisos/fallo';
import { dibujar, mensajeDe } from '../../../runtime/controles';
import { botonPorId, escribir, mostrar, porId } from '../../../runtime/elementos';
import { leerFormulario, ponerEnFormulario } from '../../../runtime/formulario/campos';
import { cederAlEscribir } from '../../../runtime/formulario/ceder-al-escribir';
import { revisar } from '../../../runtime/formulario/formulario';
import { respetarLoAjeno } from '../../../runtime/formulario/lo-ajeno';
import { icono } from '../../../runtime/icono';
import { iniciarPantalla } from '../../../runtime/inicio/iniciar-pantalla';
import { alPedirGuardar } from '../../comun/atajos';
import { type Ajustes, guardarAjustes, pedirAjustes } from '../../comun/datos/motor-de-riesgo';
import { mandar } from '../comun/mandar';
import { leerFormularioDeAjustes, sumarPesos } from './ajustes';

const FORMULARIO = 'ajustes';
const GUARDAR = 'btn-guardar-config';

const loAjeno = respetarLoAjeno(FORMULARIO);

/** Writes the weights, and says how far their sum is from 100. */
function mostrarPesos(): void {
  for (const peso of porId(FORMULARIO).querySelectorAll<HTMLInputElement>('[type="range"]'))
    escribir(`${peso.id}-val`, `${peso.value}%`);
  const total = sumarPesos(leerFormulario(FORMULARIO));
  const cuadra = total === 100;
  escribir('peso-total', `${total}%`);
  porId('peso-total').classList.toggle('text-ok-ink', cuadra);
  porId('peso-total').classList.toggle('text-bad-ink', !cuadra);
  escribir('peso-error', `Los pesos deben sumar exactamente 100%. Actualmente suman ${total}%.`);
  mostrar(!cuadra, 'peso-error');
}

function poner(ajustes: Partial<Ajustes>): void {
  ponerEnFormulario(FORMULARIO, ajustes);
  loAjeno.anotar(ajustes);
  mostrarPesos();
}

/** Loads the school's settings. Nothing can be changed before: a save would write others over them. */
async function cargar(): Promise<void> {
  const aviso = porId('sin-ajustes');
  render('', aviso);
  try {
    const ajustes = await pedirAjustes();
    porId('ajustes-campos', HTMLFieldSetElement).disabled = false;
    poner(ajustes);
    botonPorId(GUARDAR).disabled = false;
  } catch (error) {
    console.warn('[Seguimiento ABC] Ajustes sin leer:', error);
    render(
      html`<div class="mb-4">${fallo(mensajeDe(error, 'No se pudieron cargar los ajustes.'), cargar)}</div>`,
      aviso,
    );
  }
}

async function cuadranLosPesos(texto?: string): Promise<boolean> {
  const total = sumarPesos(leerFormulario(FORMULARIO));
  if (total !== 100)
    await abrirDialogo({
      icono: 'warning',
      titulo: `Los pesos deben sumar 100%. Actualmente suman ${total}%.`,
      texto,
    });
  return total === 100;
}

/** Saves what this person changed; the rest stays as it is by now. Saves nothing where the weights no longer add up. */
async function enviar(): Promise<Ajustes | undefined> {
  loAjeno.ponerAlDia(await pedirAjustes());
  mostrarPesos();
  const datos = leerFormulario(FORMULARIO);
  if (sumarPesos(datos) !== 100) return undefined;
  const ajustes = leerFormularioDeAjustes(datos);
  await guardarAjustes(ajustes);
  return ajustes;
}

async function guardar(): Promise<void> {
  if (!revisar(porId(FORMULARIO, HTMLFormElement)) || !(await cuadranLosPesos())) return;
  const guardados = await mandar(FORMULARIO, GUARDAR, {
    mientras: 'Guardando...',
    enviar,
    siNadieContesta: 'Error de conexión al guardar.',
  });
  dibujar(GUARDAR, html`${icono('check')} Guardar cambios`);
  if (!guardados) {
    await cuadranLosPesos('Otra persona los cambió mientras tanto. Revísalos y guarda de nuevo.');
    return;
  }
  poner(guardados);
  await abrirDialogo({
    icono: 'success',
    titulo: 'Configuración guardada exitosamente.',
    texto: 'Los cambios se aplicarán en la próxima ejecución del motor.',
  });
}

iniciarPantalla(() => {
  botonPorId(GUARDAR).addEventListener('click', guardar);
  const formulario = porId(FORMULARIO);
  formulario.addEventListener('input', mostrarPesos);
  cederAlEscribir(formulario, ({ type }) => type === 'text');
  alPedirGuardar(() => botonPorId(GUARDAR).click());
  return cargar();
});
