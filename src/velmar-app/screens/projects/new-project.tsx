import { useState } from 'preact/hooks';
import {
  type NewProject,
  type ProjectStage,
  type ProjectType,
  projectStages,
  type StoredProject,
} from '../../engine/projects';
import { emptied, useDraft } from '../comun/drafts';
import { useIsHere } from '../comun/is-here';
import { numberOf } from './texts';

const TYPES: Record<ProjectType, string> = {
  EMPRENDIMIENTO: 'Emprendimiento',
  EMPRESA: 'Empresa establecida',
  PROYECTO: 'Proyecto independiente',
};

const BLANK = {
  nombre: '',
  tipo: 'EMPRENDIMIENTO' as ProjectType,
  etapa: 'DESARROLLO' as ProjectStage,
  objetivoPrincipal: '',
  palabrasClave: 'clientes, ventas, producto, marketing',
  metaHorasSemanal: '10',
};

const projectOf = (typed: typeof BLANK): NewProject => ({
  ...typed,
  nombre: typed.nombre.trim(),
  objetivoPrincipal: typed.objetivoPrincipal.trim(),
  palabrasClave: typed.palabrasClave
    .split(',')
    .map((word) => word.trim())
    .filter(Boolean),
  metaHorasSemanal: numberOf(typed.metaHorasSemanal, 10),
  colorTema: typed.tipo === 'EMPRESA' ? '#519BE9' : '#D44A59',
});

interface NewProjectFormProps {
  /** Gives null where it was refused: then the form keeps what was typed. */
  save(project: NewProject): Promise<StoredProject | null>;
  /** Is called with the saved project, unless the person has closed the form or begun the next one meanwhile. */
  onSaved(project: StoredProject): void;
  onClose(): void;
}

export function NewProjectForm({ save, onSaved, onClose }: NewProjectFormProps) {
  const { latest, change } = useDraft('proyecto-nuevo', BLANK);
  const [isSaving, setSaving] = useState(false);
  const isHere = useIsHere();
  const typed = latest();
  const field = (name: keyof typeof BLANK) => ({
    class: 'tesmor-input',
    value: typed[name],
    onInput: ({ currentTarget }: { currentTarget: HTMLInputElement | HTMLSelectElement }) =>
      change((before) => ({ ...before, [name]: currentTarget.value })),
  });

  const submit = async (event: Event) => {
    event.preventDefault();
    if (isSaving || !typed.nombre.trim()) return;
    setSaving(true);
    const project = await save(projectOf(typed));
    setSaving(false);
    if (!project) return;
    // The next project begins with the same keywords and weekly target.
    change((now) => emptied(now, typed, { nombre: '', objetivoPrincipal: '' }));
    const { nombre, objetivoPrincipal } = latest();
    if (isHere() && !nombre && !objetivoPrincipal) onSaved(project);
  };

  return (
    <form class="tesmor-card grid gap-4 p-5 sm:grid-cols-2" onSubmit={submit}>
      <label class="tesmor-field sm:col-span-2">
        <span class="label">Nombre de tu empresa o emprendimiento</span>
        <input required placeholder="Ej. Agencia digital, SaaS educativo, Cafetería..." {...field('nombre')} />
      </label>
      <label class="tesmor-field">
        <span class="label">Modalidad</span>
        <select {...field('tipo')}>
          {Object.entries(TYPES).map(([type, label]) => (
            <option key={type} value={type}>
              {label}
            </option>
          ))}
        </select>
      </label>
      <label class="tesmor-field">
        <span class="label">Etapa actual</span>
        <select {...field('etapa')}>
          {projectStages.map(({ clave, orden, titulo }) => (
            <option key={clave} value={clave}>
              {orden}. {titulo}
            </option>
          ))}
        </select>
      </label>
      <label class="tesmor-field sm:col-span-2">
        <span class="label">Propósito u objetivo principal</span>
        <input
          placeholder="Ej. Lanzar versión comercial y conseguir primeros 20 clientes"
          {...field('objetivoPrincipal')}
        />
      </label>
      <label class="tesmor-field">
        <span class="label">Palabras clave para reconocimiento automático</span>
        <input placeholder="clientes, ventas, mvp, finanzas, plataforma" {...field('palabrasClave')} />
      </label>
      <label class="tesmor-field">
        <span class="label">Meta semanal (horas)</span>
        <input type="number" min="1" max="80" {...field('metaHorasSemanal')} />
      </label>
      <div class="flex flex-wrap justify-end gap-3 sm:col-span-2">
        <button type="button" class="tesmor-btn" onClick={onClose}>
          Cancelar
        </button>
        <button type="submit" class="tesmor-btn is-primary" disabled={isSaving}>
          {isSaving ? 'Guardando...' : 'Guardar proyecto e iniciar bitácora'}
        </button>
      </div>
    </form>
  );
}
