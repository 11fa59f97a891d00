import { abrirDialogo } from '../../../runtime/avisos/dialogo';
import { alEnviar, conEspera } from '../../../runtime/controles';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { boton, campo, porId } from '../../../runtime/elementos';
import { cuidarCambios } from '../../../runtime/formulario/cambios';
import { type Datos, leerFormulario } from '../../../runtime/formulario/campos';
import { cerrarIntervencion, registrarIntervencion, registrarSeguimiento } from '../../comun/datos/intervenciones';
import { avisarFallo } from '../comun/avisar';

interface Accion {
  /** Of its panel. */
  id: string;
  idBoton: string;
  /** What must be there, and what is said where it is not. */
  exige?: [campo: string, siFalta: string];
  enviar: (datos: Datos) => Promise<unknown>;
  /** What was written is still there when it is opened again. */
  conserva?: boolean;
}

/** Has a panel's form sent once at a time. A refusal leaves it open, as it is. */
function preparar(
  { id, idBoton, exige: [exigido, siFalta] = ['', ''], enviar, conserva }: Accion,
  alGuardar: () => unknown,
) {
  const formulario = porId(`${id}-datos`, HTMLFormElement);
  const cambios = cuidarCambios(formulario, conserva);
  alEnviar(formulario.id, () =>
    conEspera(boton(idBoton), 'Guardando...', async () => {
      const datos = leerFormulario(formulario.id);
      if (exigido && !datos[exigido]) return void (await abrirDialogo({ icono: 'warning', titulo: siFalta }));
      formulario.ariaBusy = 'true';
      try {
        await enviar(datos);
        cambios.olvidar();
        prepararPanel(id).cerrar();
        void alGuardar();
      } catch (error) {
        await avisarFallo(error);
      } finally {
        formulario.ariaBusy = null;
      }
    }),
  );
}

/** What the staff can do for this student. */
export function prepararAcciones(idAlumnado: string, alGuardar: () => unknown): void {
  preparar(
    {
      id: 'modal-intervencion',
      idBoton: 'btn-guardar-intervencion',
      exige: ['motivo', 'El motivo es obligatorio.'],
      enviar: (datos) => registrarIntervencion(idAlumnado, datos),
      conserva: true,
    },
    alGuardar,
  );
  preparar(
    {
      id: 'modal-seguimiento',
      idBoton: 'btn-guardar-seguimiento',
      exige: ['descripcion', 'La descripción es obligatoria.'],
      enviar: ({ intervencion = '', ...datos }) => registrarSeguimiento(intervencion, datos),
    },
    alGuardar,
  );
  preparar(
    {
      id: 'modal-cerrar',
      idBoton: 'btn-confirmar-cierre',
      enviar: ({ intervencion = '', ...datos }) => cerrarIntervencion(intervencion, datos),
    },
    alGuardar,
  );
}

export const abrirNuevaAccion = (): void => prepararPanel('modal-intervencion').abrir();

export function abrirSeguimiento(idInt: string | number): void {
  campo('seg-id-intervencion').value = String(idInt);
  porId('seg-descripcion', HTMLTextAreaElement).value = '';
  prepararPanel('modal-seguimiento').abrir();
}

export function abrirCierre(idInt: string | number): void {
  campo('cerrar-id-intervencion').value = String(idInt);
  porId('cerrar-observaciones', HTMLTextAreaElement).value = '';
  prepararPanel('modal-cerrar').abrir();
}
