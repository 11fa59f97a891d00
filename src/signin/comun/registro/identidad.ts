import { alEnviar, mensajeDe, mostrarFallo } from '../../../runtime/controles';
import { botonPorId, campoPorId, escribir, mostrar, porId } from '../../../runtime/elementos';
import { comoCurp, leerCurp } from '../../../runtime/formato/curp';
import { leerAlEscribir } from '../../../runtime/formulario/leer-al-escribir';
import { enviarEnReposo } from '../../../runtime/formulario/reposo';
import type { Hallado } from '../datos/busqueda';
import { volverABuscar } from './pasos';

interface Identificacion<Alumno> {
  buscar: (curp: string) => Promise<Alumno[]>;
  /** Is called once somebody has shown that they know the CURP of the student whom they have chosen. */
  alSaberla: (alumno: Alumno) => void;
}

/** Gives what asks for the CURP of a student who was found by name: anybody may know a name. */
export function prepararIdentidad<Alumno extends Hallado>({ buscar, alSaberla }: Identificacion<Alumno>) {
  const lugar = campoPorId('curp-escrita');
  const fallar = (texto: string) => mostrarFallo('curp-error', texto, lugar);
  let elegido: Alumno | undefined;

  async function comprobar({ id, nombre }: Alumno, curp: string): Promise<void> {
    try {
      const suyo = (await buscar(curp)).find((uno) => uno.id === id && uno.curp);
      if (suyo) alSaberla(suyo);
      else
        fallar(
          `Esta CURP no es la de ${nombre}. Revísala letra por letra, o pulsa "Cambiar" si elegiste a otra persona. Si está bien, pide en la escuela que corrijan la de su lista.`,
        );
    } catch (error) {
      fallar(mensajeDe(error));
    }
  }

  leerAlEscribir(lugar, leerCurp);
  lugar.addEventListener('input', () => fallar(''));
  alEnviar('form-curp', () => {
    const alumno = elegido;
    const curp = comoCurp(lugar.value);
    if (curp.length !== 18) fallar(`La CURP tiene 18 caracteres; van ${curp.length}.`);
    else if (alumno)
      void enviarEnReposo(porId('form-curp'), botonPorId('btn-curp'), 'Comprobando...', () => comprobar(alumno, curp));
  });
  botonPorId('btn-buscar-a-otro').addEventListener('click', () => {
    elegido = undefined;
    volverABuscar();
  });

  return (alumno: Alumno): void => {
    if (alumno.id !== elegido?.id) lugar.value = '';
    elegido = alumno;
    escribir('nombre-hallado', alumno.nombre);
    fallar('');
    mostrar(false, 'buscar-alumno', 'alumnos-hallados');
    mostrar(true, 'form-curp');
    lugar.focus();
  };
}
