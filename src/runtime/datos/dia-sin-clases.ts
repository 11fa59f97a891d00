// Which days the school calendar takes out of the school year: one rule for pages and for the server.
import { idDe, type Registro, texto } from '../registro';

interface Entrada {
  Tipo_Evento?: string;
  Afecta_Asistencia?: boolean | number;
}

interface EntradaConFechas extends Entrada {
  Fecha_Inicio?: string;
  Fecha_Fin?: string | null;
  /** Grade and shift that stay at home; without them, everybody. */
  Id_Grado?: string | null;
  Id_Turno?: string | null;
}

const SIN_CLASES = ['SUSPENSION', 'FESTIVO', 'VACACIONES'];

export const esInhabil = ({ Afecta_Asistencia, Tipo_Evento = '' }: Entrada): boolean =>
  Boolean(Afecta_Asistencia) || SIN_CLASES.includes(Tipo_Evento);

const leToca = (de: unknown, suyo: unknown) => !idDe(de) || idDe(de) === idDe(suyo);

/** Finds what keeps a class at home on a day, written `2026-10-16`; without a class, the whole school. */
export const suspensionDe = <Una extends EntradaConFechas>(
  calendario: readonly Una[],
  dia: string,
  { Id_Grado, Id_Turno }: Pick<EntradaConFechas, 'Id_Grado' | 'Id_Turno'> | Registro = {},
): Una | undefined =>
  calendario.find((entrada) => {
    const { Fecha_Inicio: desde = '', Fecha_Fin: hasta } = entrada;
    return (
      esInhabil(entrada) &&
      desde.slice(0, 10) <= dia &&
      dia <= (hasta || desde).slice(0, 10) &&
      leToca(entrada.Id_Grado, Id_Grado) &&
      leToca(entrada.Id_Turno, Id_Turno)
    );
  });

/** Reads why the student of this answer has no classes today, as the calendar calls it. Empty on a school day. */
export const leerSinClases = (respuesta: Registro): string => texto(respuesta, 'sinClases');

export const hoyNoHayClases = (motivo: string): string => `Hoy no hay clases: ${motivo}`;
