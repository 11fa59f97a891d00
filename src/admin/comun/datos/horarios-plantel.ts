import { horaDeMinutos, leerHora, minutosDeHorario } from '../../../runtime/formato/hora-escolar';
import type { Datos } from '../../../runtime/formulario/campos';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, primero, type Registro, texto, unoDe } from '../../../runtime/registro';
import { crearUnico } from '../../../runtime/una-vez/crear';
import { tieneLoEscrito } from '../../../runtime/una-vez/lo-escrito';
import { type Clase, leerClase } from './clase';
import { leerEstado, leerHorario, leerProximo, type Proximo } from './horarios';
import { type Fila, pedirRelevos, type Relevo } from './importacion-horarios';

const RAIZ = '/api/horarios';

const leerHorarioPlantel = (crudo: Registro) => ({
  ...leerHorario(crudo, 'Id_Horario'),
  entrada: leerHora(crudo.Hra_Entrada),
  /** Until then everybody is on time. */
  tolerancia: leerHora(primero(crudo, 'Tolerancia', 'Hra_Tolerancia')),
  /** After that nobody enters. */
  limite: leerHora(crudo.Hra_Limite),
  salida: leerHora(crudo.Hra_Salida),
});

/** Hours at which a group enters and leaves the school on one day of the week. Times are `HH:MM`, or empty. */
export type HorarioPlantel = ReturnType<typeof leerHorarioPlantel>;

export const pedirHorariosPlantel = () => pedir(RAIZ, { leer: ({ data }) => listaDe(data, leerHorarioPlantel) });

/** Asks which school days a file would take the place of. */
export const pedirRelevosDelPlantel = (horarios: readonly Fila[]): Promise<Relevo[]> =>
  pedirRelevos('horarios', horarios, (crudo) => {
    const { id, dia, entrada, salida } = leerHorarioPlantel(crudo);
    return { id, nombre: `${dia.toLowerCase()} de ${entrada} a ${salida}` };
  });

interface Salida extends Proximo, Clase {
  entrada: string;
  salida: string;
}

const leerSalida = (crudo: Registro): Salida => ({
  ...leerProximo(crudo, 'Estado_Horario', 'Minutos_Para_Salir'),
  ...leerClase(crudo),
  entrada: leerHora(crudo.Hora_Entrada),
  salida: leerHora(crudo.Hora_Salida),
});

export const pedirProximasSalidas = () =>
  pedir(`${RAIZ}/proximos-salir`, { leer: ({ data }) => listaDe(data, leerSalida) });

const cuerpoDe = ({ idGrado, idGrupo, idTurno, entrada, salida, tolerancia, limite }: Datos) => ({
  Id_Grado: idGrado,
  Id_Grupo: idGrupo,
  Id_Turno: idTurno,
  Hra_Entrada: entrada,
  Hra_Salida: salida,
  ...(tolerancia && { Tolerancia: tolerancia }),
  ...(limite && { Hra_Limite: limite }),
});

/** Adds the same hours on several days, and gives the server's message. A group has one school day of each weekday. */
export const crearHorariosPlantel = (datos: Datos, Dias: string[]): Promise<string> =>
  crearUnico({
    que: ['horario', datos, Dias],
    async hay() {
      const escrito = Object.fromEntries(Object.entries(datos).filter(([, valor]) => valor)); // the server fills in the rest
      const suyos = (await pedirHorariosPlantel()).filter(({ dia: _, ...uno }) => tieneLoEscrito(uno, escrito));
      return Dias.every((dia) => suyos.some((uno) => uno.dia === dia));
    },
    hacer: () =>
      pedir(RAIZ, {
        cuerpo: { ...cuerpoDe(datos), Dias },
        leer: ({ data, message }) => texto({ message, ...(data as Registro) }, 'message'),
      }),
  });

export const cambiarHorarioPlantel = (id: string, datos: Datos) =>
  pedir(`${RAIZ}/${id}`, { metodo: 'PUT', cuerpo: { ...cuerpoDe(datos), DiaSem: datos.dia } });

export const borrarHorarioPlantel = (id: string) => pedir(`${RAIZ}/${id}`, { metodo: 'DELETE' });

export const pedirEstadoPlantel = (id: string) =>
  pedir(`${RAIZ}/estado/${id}`, {
    leer: ({ data }) => unoDe(data, (crudo) => leerEstado(crudo, id, ['Hora_Entrada', 'Hora_Salida'])),
  });

/**
 * Asks for a day as it is planned, without what holds for a while. Tolerance and limit have moved along with the entry.
 */
export async function pedirSinAjuste(horario: HorarioPlantel): Promise<HorarioPlantel> {
  const { propio } = await pedirEstadoPlantel(horario.id);
  const adelanto = propio.inicio - minutosDeHorario(horario.entrada);
  const regresar = (hora: string) => hora && horaDeMinutos(minutosDeHorario(hora) + adelanto);
  return {
    ...horario,
    entrada: horaDeMinutos(propio.inicio),
    tolerancia: regresar(horario.tolerancia),
    limite: regresar(horario.limite),
    salida: horaDeMinutos(propio.fin),
  };
}

/** Puts a day around a time, as the database wants it. */
const conFecha = (hora: string) => `1900-01-01T${hora}:00`;

export const ajustarHorarioPlantel = (id: string, entrada: string, salida: string) =>
  pedir(`${RAIZ}/ajustar/${id}`, { cuerpo: { nuevaEntrada: conFecha(entrada), nuevaSalida: conFecha(salida) } });

export const restaurarHorarioPlantel = (id: string) => pedir(`${RAIZ}/restaurar/${id}`, { metodo: 'POST' });
