// Where other screens lead to with a class in mind.

type Id = string | number;

const con = (pagina: string, parametros: Record<string, Id | undefined>) => {
  const puestos = Object.entries(parametros).flatMap(([nombre, id]) =>
    id ? `${nombre}=${encodeURIComponent(String(id).trim())}` : [],
  );
  return `/profesor/${pagina}.html${puestos.length ? `?${puestos.join('&')}` : ''}`;
};

/** The roll call; on a class; with a student of it who has just been sent out. */
export const irAPaseDeLista = (idClase?: Id, idAlumno?: Id): string =>
  con('pase-lista', { horario: idClase, marcarBanio: idAlumno });

export const irACentroQr = (idClase?: Id): string => con('pantalla-qr', { clase: idClase });
