import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { alEnviar } from '../../../runtime/controles';
import { deQuien, nombrarEnPanel } from '../../../runtime/dialogos/de-quien';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { campoPorId, porId } from '../../../runtime/elementos';
import { cuidarCambios } from '../../../runtime/formulario/cambios';
import { type Datos, leerFormulario } from '../../../runtime/formulario/campos';
import { escucharCampos, revisar } from '../../../runtime/formulario/formulario';
import { mostrarLoGuardado } from '../../../runtime/listas/renovacion';
import { crearUnaVez } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';
import { cerrarIntervencion, registrarIntervencion, registrarSeguimiento } from '../../comun/datos/intervenciones';
import { pedirSeguimiento } from '../../comun/datos/riesgo';
import { mandar } from '../comun/mandar';

interface Accion {
  /** Id of its panel. */
  id: string;
  idBoton: string;
  exige?: { campo: string; siFalta: string };
  enviar: (datos: Datos) => Promise<string>;
  /** Keeps what was written until the panel is opened again. */
  conserva?: boolean;
}

/** Has a panel's form sent once at a time. A refusal leaves it open, as it is. */
function preparar({ id, idBoton, exige, enviar, conserva }: Accion, alTerminar: () => unknown): void {
  const formulario = porId(`${id}-datos`, HTMLFormElement);
  const panel = prepararPanel(id, cuidarCambios(formulario, conserva).olvidar);
  escucharCampos(formulario);
  alEnviar(formulario.id, async () => {
    if (!revisar(formulario)) return;
    const datos = leerFormulario(formulario.id);
    if (exige && !datos[exige.campo]) {
      await abrirDialogo({ icono: 'warning', titulo: exige.siFalta });
      return;
    }
    const hecho = await mandar(formulario.id, idBoton, {
      mientras: 'Guardando...',
      enviar: () => enviar(datos).finally(() => mostrarLoGuardado(alTerminar)), // also where only the answer got lost
    });
    if (hecho !== undefined) panel.cerrar();
  });
}

const intervenir = (idAlumnado: string, datos: Datos) =>
  crearUnaVez({
    que: ['intervención', idAlumnado, datos],
    iguales: async () =>
      ((await pedirSeguimiento(idAlumnado))?.intervenciones ?? []).filter(({ tipo, motivo, descripcion }) =>
        tieneLoEscrito({ tipo, motivo, descripcion }, datos),
      ),
    hacer: async (hecha) => (hecha ? '' : registrarIntervencion(idAlumnado, datos)),
  });

/** Prepares the panels for what the staff can do for this student. */
export function prepararAcciones(idAlumnado: string, alTerminar: () => unknown): void {
  const acciones: Accion[] = [
    {
      id: 'modal-intervencion',
      idBoton: 'btn-guardar-intervencion',
      exige: { campo: 'motivo', siFalta: 'El motivo es obligatorio.' },
      enviar: (datos) => intervenir(idAlumnado, datos),
      conserva: true,
    },
    {
      id: 'modal-seguimiento',
      idBoton: 'btn-guardar-seguimiento',
      exige: { campo: 'descripcion', siFalta: 'La descripción es obligatoria.' },
      enviar: ({ intervencion = '', ...datos }) => registrarSeguimiento(intervencion, datos),
    },
    {
      id: 'modal-cerrar',
      idBoton: 'btn-confirmar-cierre',
      enviar: ({ intervencion = '', ...datos }) => cerrarIntervencion(intervencion, datos),
    },
  ];
  for (const accion of acciones) preparar(accion, alTerminar);
}

export const abrirNuevaAccion = (): void => prepararPanel('modal-intervencion').abrir();

export function abrirSeguimiento(idInt: string | number): void {
  campoPorId('seg-id-intervencion').value = String(idInt);
  porId('seg-descripcion', HTMLTextAreaElement).value = '';
  nombrarEnPanel('modal-seguimiento', deQuien());
  prepararPanel('modal-seguimiento').abrir();
}

export function abrirCierre(idInt: string | number): void {
  campoPorId('cerrar-id-intervencion').value = String(idInt);
  porId('cerrar-observaciones', HTMLTextAreaElement).value = '';
  nombrarEnPanel('modal-cerrar', deQuien());
  prepararPanel('modal-cerrar').abrir();
}
