import { html } from 'lit-html';
import { vacio } from '../../runtime/avisos/vacio';
import { traerParaAbrir } from '../../runtime/dialogos/apertura';
import { dosLineas } from '../../runtime/dos-lineas';
import { porId } from '../../runtime/elementos';
import { formatearMoneda } from '../../runtime/formato/dinero';
import { icono } from '../../runtime/icono';
import { insignia } from '../../runtime/insignia';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { type Columna, tabla } from '../../runtime/listas/tabla';
import { emitirAviso } from '../comun/aviso-circular';
import { type Deudor, pedirDeudores } from '../comun/datos/cobranza/adeudos';
import { alCargar } from '../comun/datos/leer';

let deudores: Deudor[] = [];

const LISTA = 'tabla-deudores-body';

/** Asks again for a debt before its reminder: the list may be hours old, and the debt paid by now. */
async function releer({ control, nombre }: Deudor): Promise<Deudor> {
  const actual = (await pedirDeudores()).find((uno) => uno.control === control);
  if (actual) return actual;
  void recargar(porId(LISTA));
  throw new Error(`${nombre} ya no está entre los alumnos con rezago.`);
}

const preguntar = ({ nombre, control, atraso, saldo, telefono }: Deudor) =>
  emitirAviso({
    icono: 'question',
    titulo: 'Emitir recordatorio de pago',
    texto: `¿Deseas enviar un recordatorio cordial al tutor de ${nombre} vía WhatsApp al ${telefono}?`,
    confirmar: 'Sí, enviar recordatorio',
    aviso: () => ({
      rolDestino: 'TUTOR',
      idDestino: control,
      tipo: 'FINANZAS_RECORDATORIO_PAGO',
      titulo: 'Recordatorio de pago',
      mensaje: `Estimado tutor: ${nombre} tiene un saldo vencido de ${formatearMoneda(saldo)} (${atraso}). Si ya realizó su pago, haga caso omiso de este aviso.`,
      enviarWhatsApp: true,
    }),
    hecho: ({ nadieLoOye, mensaje }) =>
      nadieLoOye
        ? { icono: 'warning', titulo: 'El tutor aún no lo sabe', texto: mensaje }
        : {
            titulo: 'Recordatorio enviado',
            texto: 'El aviso fue transmitido exitosamente al teléfono registrado.',
            cierraEn: 2000,
          },
  });

async function recordar(deudor: Deudor): Promise<void> {
  const traido = await traerParaAbrir(() => releer(deudor));
  if (traido) await preguntar(traido.registro);
}

/** Sends a reminder for callers who only know the student's name and the guardian's telephone. */
export function enviarAvisoCobranza(alumno: string, tel: string): void {
  const deudor = deudores.find((uno) => uno.nombre === alumno && uno.telefono === tel);
  if (deudor) void recordar(deudor);
}

/** Button that sends a reminder. Without a control number that would go to every guardian of the school. */
const contacto = (deudor: Deudor) =>
  deudor.telefono && deudor.control
    ? html`<button type="button" class="tesmor-btn" aria-label="Aviso al tutor de ${deudor.nombre}" @click=${() => recordar(deudor)}>${icono('send')}Aviso</button>`
    : html`<i>Sin contacto</i>`;

const COLUMNAS: Columna<Deudor>[] = [
  { titulo: 'Alumno', papel: 'nombre', celda: ({ nombre, control }) => dosLineas(nombre, control) },
  { titulo: 'Grado y grupo', celda: ({ grupo }) => grupo },
  { titulo: 'Meses vencidos', papel: 'estado', celda: ({ atraso }) => insignia(atraso, 'bad') },
  {
    titulo: 'Saldo deudor',
    papel: 'cifra',
    celda: ({ saldo }) => html`<b class="text-bad-ink">${formatearMoneda(saldo)}</b>`,
  },
  {
    titulo: 'Tutor / Teléfono',
    celda: ({ tutor, telefono }) =>
      html`<div class="wrap-anywhere">${dosLineas(tutor, telefono || 'Sin teléfono')}</div>`,
  },
  { titulo: 'Acción', papel: 'acciones', celda: contacto },
];

const NINGUNO = vacio({
  icon: icono('check_circle'),
  title: 'No hay alumnos con adeudos vencidos registrados.',
  description: '',
});

export const cargarDeudores = (): Promise<void> =>
  cargarEn(
    porId(LISTA),
    () => alCargar(pedirDeudores(), 'Error al consultar adeudos vencidos.'),
    (recibidos) => {
      deudores = recibidos;
      return deudores.length
        ? tabla({ columnas: COLUMNAS, filas: deudores, clave: ({ control, nombre }) => control || nombre })
        : NINGUNO;
    },
  );
