import { suerte } from '../../azar';
import type { Servicio } from '../../modelo/servicio-social';
import { archivarAviso } from '../avisos/avisos';
import { registrosDeTema } from '../temas';
import type { Tienda } from '../tienda';

export const HORAS_OBLIGATORIAS = 480;

/** The first grade in which students serve. */
const DESDE_EL_GRADO = 5;
const REPORTE = 10;

const DEPENDENCIAS: [dependencia: string, programa: string][] = [
  ['Cruz Roja Mexicana', 'Apoyo en primeros auxilios'],
  ['Biblioteca Pública Municipal', 'Fomento a la lectura'],
  ['DIF Municipal', 'Acompañamiento a personas mayores'],
  ['Protección Civil', 'Brigadas escolares'],
];

/** The first ones' hours: almost done, done and not yet noticed, released. */
const PRIMEROS: Pick<Servicio, 'Horas' | 'Estatus'>[] = [
  { Horas: 470, Estatus: 'EN_PROCESO' },
  { Horas: HORAS_OBLIGATORIAS, Estatus: 'EN_PROCESO' },
  { Horas: HORAS_OBLIGATORIAS, Estatus: 'LIBERADO' },
];

/** Credits hours, at most those that are asked for. Who has them all waits for his release. */
export function acreditarHoras(tienda: Tienda, servicio: Servicio, horas: number): void {
  const antes = servicio.Horas;
  servicio.Horas = Math.min(HORAS_OBLIGATORIAS, antes + horas);
  if (servicio.Horas < HORAS_OBLIGATORIAS || antes >= HORAS_OBLIGATORIAS) return;
  servicio.Estatus = 'LISTOS';
  const { Id_Alumnado } = servicio;
  avisarAVinculacion(tienda, {
    Tipo: 'SERVICIO_SOCIAL_480_HORAS',
    Titulo: `Alumno con ${HORAS_OBLIGATORIAS} horas cumplidas`,
    Mensaje: `${tienda.alumnos.get(Id_Alumnado)?.Nombre_Completo} completó sus horas en ${servicio.Dependencia}.`,
    Id_Alumnado,
  });
}

export function inscribirServicio(tienda: Tienda, nuevo: Pick<Servicio, 'Id_Alumnado' | 'Dependencia' | 'Programa'>) {
  const servicios = serviciosDe(tienda);
  servicios.unshift({
    ...nuevo,
    Id_Servicio: Math.max(0, ...servicios.map(({ Id_Servicio }) => Id_Servicio)) + 1,
    Horas: 0,
    Estatus: 'EN_PROCESO',
    Fecha_Inicio: tienda.reloj.hoy(),
  });
  avisarAVinculacion(tienda, {
    Tipo: 'SERVICIO_SOCIAL_NUEVO_REGISTRO',
    Titulo: 'Nuevo prestador de servicio social',
    Mensaje: `${tienda.alumnos.get(nuevo.Id_Alumnado)?.Nombre_Completo} comenzó en ${nuevo.Dependencia}.`,
    Id_Alumnado: nuevo.Id_Alumnado,
  });
}

const avisarAVinculacion = (tienda: Tienda, contenido: Parameters<typeof archivarAviso>[2]) =>
  archivarAviso(tienda, { portal: 'personal', destinatario: '9' }, contenido);

/** The students' social services in this cycle. */
export const serviciosDe = registrosDeTema('servicio social', sembrar);

function sembrar(tienda: Tienda): Servicio[] {
  const azar = (id: number, que: number) => suerte(tienda.azar, id, que);
  return [...tienda.alumnos.values()]
    .filter(({ Estado_Alu, Id_Grado, Id_Alumnado }) => {
      return Estado_Alu === 'Activo' && Number(Id_Grado) >= DESDE_EL_GRADO && azar(Id_Alumnado, 30) < 0.5;
    })
    .map(({ Id_Alumnado }, lugar) => {
      const [Dependencia, Programa] = DEPENDENCIAS[lugar % DEPENDENCIAS.length] as (typeof DEPENDENCIAS)[number];
      const Horas = Math.floor((azar(Id_Alumnado, 31) * HORAS_OBLIGATORIAS) / REPORTE) * REPORTE;
      return {
        Id_Servicio: lugar + 1,
        Id_Alumnado,
        Dependencia,
        Programa,
        Fecha_Inicio: tienda.cicloActivo()?.Fecha_Inicio ?? tienda.diaDeSiembra,
        ...(PRIMEROS[lugar] ?? { Horas, Estatus: 'EN_PROCESO' }),
      };
    });
}
