import { prepararPanel } from '../../../runtime/dialogos/panel';

const PASOS = {
  contacto: 'modal-activacion-alumno',
  tutor: 'modal-activacion-tutor',
  codigo: 'modal-verificacion-email-alumno',
};

export type Paso = keyof typeof PASOS;

/** Leads from one dialog to the next. Whatever closes the one that is open ends the whole activation. */
export function prepararPasos(alDejarlos: () => void) {
  let abierto: Paso | undefined;
  let cambiando = false;
  const alCerrar = () => {
    if (cambiando) return;
    abierto = undefined;
    alDejarlos();
  };
  const paneles = Object.entries(PASOS).map(([paso, id]) => ({ paso, panel: prepararPanel(id, alCerrar) }));

  return {
    ir(siguiente: Paso) {
      if (abierto === siguiente) return;
      abierto = siguiente;
      cambiando = true;
      for (const { panel } of paneles) panel.cerrar();
      cambiando = false;
      paneles.find(({ paso }) => paso === siguiente)?.panel.abrir();
    },
    cerrar() {
      for (const { panel } of paneles) panel.cerrar();
    },
  };
}
