import { html } from 'lit-html';
import { mensajeDe } from '../../runtime/controles';
import { prepararFicha } from '../../runtime/dialogos/ficha';
import { escribir, porId } from '../../runtime/elementos';
import { insignia } from '../../runtime/insignia';
import { cargarEn } from '../../runtime/listas/cargar-en';
import type { AlumnoDelGrupo } from '../comun/datos/grupos';
import { pedirHilos } from '../comun/datos/mensajes';
import { escribirATutor, pedirTutores, type Tutor } from '../comun/datos/tutores';
import { enviarDesdeFuera } from '../comun/enviar-mensaje';

const eleccion = ({ id, nombre, parentesco, esPrincipal, sinCuenta }: Tutor, lugar: number) => html`
  <label class="flex min-h-11 items-center gap-3">
    <input type="radio" name="id_tutor" value=${id} class="tesmor-check" ?checked=${lugar === 0} />
    <span>${nombre} (${parentesco})</span>${esPrincipal ? insignia('Principal', 'info') : ''}${sinCuenta ? insignia('Aún sin cuenta', 'warn') : ''}
  </label>`;

const elecciones = (tutores: Tutor[]) => html`
  ${tutores.map(eleccion)}
  ${tutores.every(({ sinCuenta }) => sinCuenta) ? html`<p class="tesmor-notice is-warn mt-2">Nadie de la familia tiene cuenta todavía. Leerán tu mensaje cuando la activen.</p>` : ''}`;

/** Prepares the dialog that writes to one of a student's guardians, and gives the function that opens it. */
export function prepararMensaje() {
  const ficha = prepararFicha<AlumnoDelGrupo>('mensaje-tutor', {
    titulo: () => 'Contactar al tutor',
    mientras: 'Enviando...',
    alAbrir(alumno) {
      escribir('mensaje-tutor-alumno', alumno?.nombre || '—');
      void cargarEn(
        porId('tutores'),
        () =>
          pedirTutores(alumno?.id ?? '').catch((error) => {
            throw new Error(`Error al cargar tutores. ${mensajeDe(error)}`, { cause: error });
          }),
        (tutores) => (tutores.length ? elecciones(tutores) : 'No hay tutores vinculados'),
      );
    },
    async guardar({ id_tutor = '', asunto = '', mensaje = '' }, alumno) {
      const id = Number.parseInt(id_tutor, 10);
      if (Number.isNaN(id)) throw new Error('Selecciona un tutor válido antes de enviar');
      const escrito = { idTutor: String(id), idAlumnado: alumno?.id ?? '', asunto, texto: mensaje };
      const hilos = await pedirHilos().catch(() => undefined);
      return (await enviarDesdeFuera(escrito, hilos, escribirATutor)) || 'Mensaje enviado';
    },
  });
  return ficha.abrir;
}
