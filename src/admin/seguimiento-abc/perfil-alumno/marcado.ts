import { campo } from '../../../pages/campo';
import { encabezado } from '../../../pages/encabezado';
import { html, type Markup } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { caminoDeSeguimiento } from '../comun/camino';
import { ALUMNOS_EN_RIESGO } from '../comun/direcciones';

const cabeza = encabezado({
  sobre: caminoDeSeguimiento(html`<span id="breadcrumb-nombre">Perfil</span>`, [
    'Alumnos en riesgo',
    ALUMNOS_EN_RIESGO,
  ]),
  titulo: 'Perfil de riesgo del alumno',
  volver: { href: ALUMNOS_EN_RIESGO, ayuda: 'Volver a lista de alumnos' },
});

interface Dialogo {
  id: string;
  titulo: string;
  campos: Markup[];
  idBoton: string;
  guardar: string;
  peligro?: boolean;
}

const dialogo = ({ id, titulo, campos, idBoton, guardar, peligro }: Dialogo): Markup =>
  panelLateral({
    id,
    titulo,
    contenido: html`<form id="${id}-datos" class="grid gap-4" novalidate>${campos}</form>`,
    pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button id="${idBoton}" form="${id}-datos" class="tesmor-btn ${peligro ? 'is-danger' : 'is-primary'}">${guardar}</button>`,
  });

const nuevaAccion = dialogo({
  id: 'modal-intervencion',
  titulo: 'Nueva acción',
  campos: [
    campo({
      id: 'int-tipo',
      nombre: 'tipo',
      etiqueta: 'Tipo',
      opciones: [
        ['LLAMADA_TUTOR', 'Llamada al Tutor'],
        ['ENTREVISTA', 'Entrevista con Alumno'],
        ['CANALIZACION', 'Canalización'],
        ['ACUERDO', 'Acuerdo'],
        ['VISITA_DOMICILIO', 'Visita a Domicilio'],
        ['BECA_APOYO', 'Beca / Apoyo Económico'],
      ],
    }),
    campo({
      id: 'int-motivo',
      nombre: 'motivo',
      etiqueta: 'Motivo',
      atributos: html`placeholder="Riesgo alto por inasistencias..."`,
    }),
    campo({
      id: 'int-descripcion',
      nombre: 'descripcion',
      etiqueta: 'Descripción',
      largo: true,
      atributos: html`rows="3" placeholder="Se llamó al tutor para informar..."`,
    }),
    campo({ id: 'int-fecha-seguimiento', nombre: 'fecha', etiqueta: 'Seguimiento', atributos: html`type="date"` }),
  ],
  idBoton: 'btn-guardar-intervencion',
  guardar: 'Guardar',
});

const seguimiento = dialogo({
  id: 'modal-seguimiento',
  titulo: 'Seguimiento',
  campos: [
    html`<input type="hidden" id="seg-id-intervencion" name="intervencion">`,
    campo({
      id: 'seg-descripcion',
      nombre: 'descripcion',
      etiqueta: 'Descripción',
      largo: true,
      atributos: html`rows="3" placeholder="Se observó mejoría en..."`,
    }),
    campo({
      id: 'seg-avance',
      nombre: 'avance',
      etiqueta: 'Avance',
      opciones: [
        ['MEJORIA', 'Mejoría'],
        ['SIN_CAMBIO', 'Sin cambio'],
        ['DETERIORO', 'Deterioro'],
      ],
    }),
    campo({ id: 'seg-proxima-fecha', nombre: 'fecha', etiqueta: 'Próxima fecha', atributos: html`type="date"` }),
  ],
  idBoton: 'btn-guardar-seguimiento',
  guardar: 'Guardar',
});

const cierre = dialogo({
  id: 'modal-cerrar',
  titulo: 'Cierre',
  campos: [
    html`<input type="hidden" id="cerrar-id-intervencion" name="intervencion">`,
    campo({
      id: 'cerrar-resultado',
      nombre: 'resultado',
      etiqueta: 'Resultado',
      opciones: [
        ['RETENIDO', 'Retenido (el alumno continuó)'],
        ['DESERTO', 'Desertó'],
        ['TRANSFERIDO', 'Transferido a otra institución'],
        ['CANCELADA', 'Cancelada'],
      ],
    }),
    campo({
      id: 'cerrar-observaciones',
      nombre: 'observaciones',
      etiqueta: 'Observaciones',
      largo: true,
      atributos: html`rows="3" placeholder="Observaciones finales..."`,
    }),
  ],
  idBoton: 'btn-confirmar-cierre',
  guardar: 'Cerrar',
  peligro: true,
});

export const pantalla = html`
${cabeza}
<div id="perfil" data-cargando="Cargando..."></div>
${nuevaAccion}${seguimiento}${cierre}`;
