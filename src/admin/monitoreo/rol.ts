import { pedirUsuario } from '../../runtime/datos/usuario';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { type Vista, vistaDe } from '../comun/datos/monitoreo';

interface InfoRol {
  nombre: string;
  titulo: string;
}

const DIRECTIVO: InfoRol = { nombre: 'Mando directivo', titulo: 'Monitoreo directivo' };

const INFO_ROLES: Record<string, InfoRol> = {
  '1': { nombre: 'Administrador general', titulo: 'Monitoreo general' },
  '2': { nombre: 'Control escolar', titulo: 'Control escolar' },
  '3': DIRECTIVO,
  '4': { nombre: 'Docente', titulo: 'Monitoreo docente' },
  '5': { nombre: 'Apoyo / Prefectura', titulo: 'Supervisión accesos' },
  '6': { nombre: 'Control administrativo', titulo: 'Monitoreo general' },
  '7': { nombre: 'Jefatura de docentes', titulo: 'Cumplimiento docente' },
  '8': { nombre: 'Finanzas y tesorería', titulo: 'Finanzas escolares' },
  '9': { nombre: 'Servicio social', titulo: 'Servicio social' },
};

/** Roles that may look at the views of others. */
const GENERALES = ['1', '6'];
/** Roles that may write to teachers and guardians from here. */
const DIRIGEN = ['1', '3', '6', '7'];

let rolPerspectivaActual = '3';

export const perspectiva = () => rolPerspectivaActual;

/** Names the perspective in badge and title, also where the server gives the view of another role. */
function actualizarBadgesDeRol(rol: string) {
  const { nombre, titulo } = INFO_ROLES[rol] ?? DIRECTIVO;
  escribir('badge-rol-activo', nombre);
  escribir('titulo-panel-vista', titulo);
  mostrar(DIRIGEN.includes(rol), 'botonera-acciones-directivas');
}

export function mostrarVista(vista: Vista): void {
  for (const una of porId('vistas').querySelectorAll<HTMLElement>(':scope > [id^="vista-"]'))
    una.classList.toggle('hidden', una.id !== `vista-${vista}`);
}

export function mirarComo(rol: string): void {
  rolPerspectivaActual = rol;
  actualizarBadgesDeRol(rol);
  mostrarVista(vistaDe(rol));
}

/** Shows the view of the person's role; the direction's where none is known. */
export async function reconocerRol(): Promise<void> {
  const usuario = await pedirUsuario().catch((error) =>
    console.warn('[Monitoreo] No se pudo obtener sesión, usando rol por defecto:', error),
  );
  const rol = usuario?.idRol || '3';
  const esAdminGeneral = GENERALES.includes(rol);
  mostrar(esAdminGeneral, 'select-perspectiva-rol');
  mirarComo(esAdminGeneral ? porId('select-perspectiva-rol', HTMLSelectElement).value : rol);
}
