import { render } from 'lit-html';
import { tiraDeCifras } from '../../runtime/cifras';
import { escribir, porId } from '../../runtime/elementos';
import { decirGrupo } from '../../runtime/formato/grado';
import { textoElegido } from '../../runtime/formulario/texto-elegido';
import type { DiaDeAlumno } from '../comun/datos/asistencia-diaria';
import { type Estado, leerEstado } from './vocabulario';

const elegido = (id: string) => porId(id, HTMLSelectElement).value && textoElegido(id);

/** Names the filters: "(Tercer Semestre · Grupo A · Turno Matutino)". */
function filtrosElegidos(): string {
  const [grado, grupo, turno, estado] = ['grado', 'grupo', 'turno', 'estado'].map(elegido);
  const partes = [grado, grupo && decirGrupo(grupo), turno && `Turno ${turno}`, estado].filter(Boolean);
  return partes.length ? `(${partes.join(' · ')})` : '';
}

/** Counts the rows as they stand, marks included. */
export function contarDias(dias: readonly DiaDeAlumno[]): void {
  const con = (buscada: Estado['cuenta']) => dias.filter(({ estado }) => leerEstado(estado).cuenta === buscada).length;
  const cifras = tiraDeCifras([
    { leyenda: 'Total registros', valor: dias.length },
    { leyenda: 'Asistieron', valor: con('asistieron') },
    { leyenda: 'Retrasos', valor: con('retrasos') },
    { leyenda: 'Faltas', valor: con('faltas') },
  ]);
  render(cifras, porId('cifras'));
  escribir('cuantos', dias.length);
  escribir('cuales', dias.length ? filtrosElegidos() : '');
}
