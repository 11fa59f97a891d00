// Where screens lead to.

/** The way back from a page of the menu. */
export const AL_INICIO = { href: '/profesor/dashboard.html', ayuda: 'Volver al dashboard del profesor' };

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
