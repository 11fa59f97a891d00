import { html } from 'lit-html';
import { escribir, mostrar, porId } from '../../runtime/elementos';
import { coincide } from '../../runtime/formato/busqueda';
import { icono } from '../../runtime/icono';
import { accion } from '../../runtime/listas/accion';
import { prepararLista as listar } from '../../runtime/listas/lista';
import { traerConCopia } from '../comun/con-copia';
import { type AlumnoDelGrupo, type Grupo, leerAlumnoDelGrupo, pedirAlumnosDelGrupo } from '../comun/datos/grupos';
import { copias } from '../comun/dispositivo';
import { alumnosGuardados } from './copia';
import { CABEN_JUNTOS } from './grupos';

type Hacer = (alumno: AlumnoDelGrupo) => unknown;

interface Acciones {
  abrir: Hacer;
  justificar: Hacer;
  escribir: Hacer;
  reportar: Hacer;
}

const nombreDe = ({ nombre }: AlumnoDelGrupo) => nombre || 'Sin nombre';

const columnas = ({ abrir, justificar, escribir, reportar }: Acciones) => {
  const botones = [
    ['visibility', 'Ver expediente 360°', abrir],
    ['description', 'Justificar inasistencia', justificar],
    ['chat_bubble', 'Contactar tutor', escribir],
    ['warning', 'Registrar reporte / incidencia', reportar],
  ] as const;
  return [
    { titulo: '#', papel: 'orden', celda: (_: AlumnoDelGrupo, lugar: number) => lugar },
    { titulo: 'Control', celda: ({ control }: AlumnoDelGrupo) => control },
    {
      titulo: 'Estudiante',
      papel: 'nombre',
      celda: (alumno: AlumnoDelGrupo) => html`
        <button type="button" class="abrir" title="Ver expediente de ${nombreDe(alumno)}" @click=${() => abrir(alumno)}>${nombreDe(alumno)}</button>`,
    },
    { titulo: 'Correo', celda: ({ correo }: AlumnoDelGrupo) => correo },
    {
      titulo: 'Acciones',
      papel: 'acciones',
      celda: (alumno: AlumnoDelGrupo) =>
        botones.map(([dibujo, texto, hacer]) =>
          accion({ icono: dibujo, texto, leyenda: `${texto}: ${nombreDe(alumno)}`, alPulsar: () => hacer(alumno) }),
        ),
    },
  ] as const;
};

/** Says why the list is a copy that may be old; without a reason the notice goes. */
function avisarDeCopia(motivo?: string) {
  escribir('motivo-copia', `${motivo} Ves la lista guardada en este dispositivo.`);
  mostrar(motivo !== undefined, 'aviso-copia');
}

/**
 * Prepares the list, and gives the function that shows a group's students. A search in the previous group ends then.
 */
export function prepararLista(acciones: Acciones): (grupo: Grupo, claveDeCopia: string) => Promise<void> {
  let abierto: { grupo: Grupo; clave: string } | undefined;

  async function pedir(): Promise<AlumnoDelGrupo[]> {
    if (!abierto) return [];
    const { grupo, clave } = abierto;
    const { datos, motivo } = await traerConCopia(
      () => pedirAlumnosDelGrupo(grupo),
      () => alumnosGuardados(grupo, clave),
    );
    if (!motivo) void copias()?.guardarAlumnosGrupo(clave, datos);
    if (grupo === abierto.grupo) avisarDeCopia(motivo);
    return datos.map(leerAlumnoDelGrupo);
  }

  const lista = listar('lista-alumnos', {
    filtros: 'filtros',
    pedir,
    aqui: { buscar: ({ nombre, control }, escrito) => coincide(escrito, nombre, control) },
    columnas: columnas(acciones),
    clave: ({ id }) => id,
    cosas: 'alumnos',
    vacio: { icon: icono('groups'), title: 'No hay alumnos activos', description: '' },
    guia: {
      title: 'Selecciona un grupo para ver sus alumnos',
      description: CABEN_JUNTOS.matches
        ? 'Haz clic en algún grupo del panel izquierdo'
        : 'Toca “Elegir grupo” para ver los tuyos',
      basta: () => abierto !== undefined,
      indispensable: true,
    },
  });
  return (grupo, clave) => {
    abierto = { grupo, clave };
    avisarDeCopia();
    porId('filtros', HTMLFormElement).reset();
    return lista.consultar();
  };
}
