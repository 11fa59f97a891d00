// Steps that the coordination takes for a student. Each begins with a question, and is told once the server has it.
import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { preguntarYHacer } from '../../runtime/avisos/gestion';
import { dato } from '../../runtime/dato';
import { campoPorId } from '../../runtime/elementos';
import { liberar, type PorLiberar, type Prestador, pedirCarta } from '../comun/datos/servicio-social';

const hechos = (lista: [nombre: string, valor: string][], pregunta: string) => html`
  <dl class="mb-3 grid gap-2 text-start">${lista.map(([nombre, valor]) => dato(nombre, valor))}</dl><p>${pregunta}</p>`;

export const liberarServicio = ({ id, nombre }: Prestador, alTerminar: () => unknown) =>
  preguntarYHacer({
    icono: 'question',
    titulo: 'Liberación de servicio social',
    contenido: hechos(
      [
        ['Alumno:', nombre],
        ['Horas cumplidas:', '480 / 480 horas reglamentarias.'],
      ],
      '¿Confirmas la liberación oficial y expedición de la constancia de término?',
    ),
    confirmar: 'Sí, liberar servicio social',
    hacer: () => liberar({ id }),
    hecho: {
      titulo: '¡Servicio social liberado!',
      texto: `El expediente de ${nombre} ha sido formalmente concluido.`,
      cierraEn: 2500,
    },
    alTerminar,
  });

/** Finds the student of an alert. One without his id only says a name, which others may have too. */
export function prestadorDelAviso(
  idAlumnado: string,
  nombre: string,
  padron: readonly Prestador[],
): PorLiberar | undefined {
  if (idAlumnado) return { idAlumnado };
  const [suyo, otro] = padron.filter((uno) => uno.nombre === nombre);
  return suyo && !otro ? { id: suyo.id } : undefined;
}

export const decirQueNoSeSabeDeQuien = () =>
  abrirDialogo({
    icono: 'info',
    titulo: 'El aviso no dice de qué alumno es',
    texto: 'Búscalo en el padrón y libera ahí su servicio social.',
  });

export const expedirConstanciaOficial = (cual: PorLiberar, nombre: string, alTerminar: () => unknown) =>
  preguntarYHacer({
    icono: 'success',
    titulo: 'Expedición de constancia oficial',
    contenido: hechos(
      [
        ['Alumno:', nombre],
        ['Cómputo:', '480 / 480 horas acreditadas'],
      ],
      '¿Generar folio oficial y marcar estatus como LIBERADO?',
    ),
    confirmar: 'Expedir y sellar constancia',
    hacer: () => liberar(cual),
    hecho: {
      titulo: 'Constancia oficial expedida',
      texto: 'El expediente ha sido liberado satisfactoriamente.',
      cierraEn: 2500,
    },
    alTerminar,
  });

export const descargarConstancia = ({ nombre }: Prestador) =>
  abrirDialogo({
    icono: 'info',
    titulo: 'Constancia oficial de liberación',
    texto: `El expediente de ${nombre} se encuentra debidamente validado para emisión de constancia oficial en coordinación académica.`,
  });

export async function emitirCartaPresentacion(): Promise<void> {
  const { valor: alumno } = await abrirDialogo({
    titulo: 'Emitir carta de presentación',
    contenido: html`
      <div class="tesmor-field text-start"><label for="carta-alumno">Ingresa nombre o número de control para registrar la solicitud de carta de presentación:</label>
      <input id="carta-alumno" class="tesmor-input" placeholder="Ingresa nombre o número de control..." autocomplete="off"></div>`,
    confirmar: 'Registrar solicitud',
    cancelar: 'Cancelar',
    async alConfirmar() {
      const escrito = campoPorId('carta-alumno').value.trim();
      if (escrito) await pedirCarta(escrito);
      return escrito;
    },
  });
  if (!alumno) return;
  await abrirDialogo({
    icono: 'success',
    titulo: 'Solicitud turnada',
    texto: `La solicitud de asignación para ${alumno} ha quedado asentada en el área de vinculación.`,
  });
}
