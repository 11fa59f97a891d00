import { registrar } from '../../data/api/account';
import type { UserProfile } from '../../engine/planning-records';
import { Outcome } from '../comun/outcome';
import { SEXES } from '../comun/sexes';
import { AcceptanceBox } from './acceptance-box';
import { BADGE_COLOURS, OCCUPATIONS, profileProblem, requestOf } from './registration';
import type { StepProps } from './step';
import { TextField } from './text-field';

type FieldProps = Pick<StepProps, 'form' | 'onChange'>;

const Occupation = ({ form, onChange }: FieldProps) => (
  <div class="space-y-2">
    <TextField
      label="Ocupación principal"
      placeholder="Ej. Estudiante universitario, Docente, Diseñador..."
      value={form.ocupacion}
      onText={(ocupacion) => onChange({ ocupacion })}
    />
    <div class="tesmor-chips">
      {OCCUPATIONS.map((ocupacion) => (
        <button
          key={ocupacion}
          type="button"
          class="tesmor-chip"
          aria-pressed={ocupacion === form.ocupacion}
          onClick={() => onChange({ ocupacion })}
        >
          {ocupacion}
        </button>
      ))}
    </div>
  </div>
);

const BadgeColour = ({ form, onChange }: FieldProps) => (
  <fieldset class="tesmor-field">
    <legend class="label">Color de insignia</legend>
    <div class="flex flex-wrap gap-1">
      {BADGE_COLOURS.map((colour) => (
        <input
          key={colour}
          type="radio"
          name="avatarColor"
          class="size-11 cursor-pointer appearance-none rounded-full border-8 border-transparent bg-clip-padding forced-color-adjust-none checked:border-4 checked:ring-2 checked:ring-ink"
          style={{ backgroundColor: colour }}
          aria-label={`Color ${colour}`}
          checked={colour === form.avatarColor}
          onChange={() => onChange({ avatarColor: colour })}
        />
      ))}
    </div>
  </fieldset>
);

interface ProfileStepProps extends StepProps {
  onBack(): void;
  onAuthenticated(user: UserProfile): void;
}

export function ProfileStep({ form, onChange, sending, linkTo, onBack, onAuthenticated }: ProfileStepProps) {
  const signUp = async () => {
    const problem = profileProblem(form);
    if (problem) throw new Error(problem);
    onAuthenticated((await registrar(requestOf(form))).data);
  };
  return (
    <form class="space-y-4" onSubmit={sending.sending(signUp, 'No se pudo completar el registro.')}>
      <Outcome text={sending.problem} />
      <p class="tesmor-notice">
        ¡Hola, {form.nombre}! Estos datos ayudan a Velmar a calibrar tus bloques de energía y descansos recomendados.
      </p>
      <div class="grid grid-cols-2 gap-4">
        <TextField
          label="Edad"
          type="number"
          min={5}
          max={120}
          placeholder="Ej. 19"
          value={form.edad}
          onText={(edad) => onChange({ edad })}
        />
        <label class="tesmor-field">
          <span class="label">Sexo</span>
          <select
            class="tesmor-input"
            value={form.sexo}
            onChange={({ currentTarget }) => onChange({ sexo: currentTarget.value })}
          >
            {SEXES.map((sex) => (
              <option key={sex}>{sex}</option>
            ))}
          </select>
        </label>
      </div>
      <Occupation form={form} onChange={onChange} />
      <BadgeColour form={form} onChange={onChange} />
      <label class="tesmor-field">
        <span class="label">Tiempo de flujo diario ({form.metaMinutosDiarios} min)</span>
        <input
          class="h-[var(--tap)] w-full accent-action"
          type="range"
          min="30"
          max="300"
          step="15"
          value={form.metaMinutosDiarios}
          onInput={({ currentTarget }) => onChange({ metaMinutosDiarios: Number(currentTarget.value) })}
        />
      </label>
      <AcceptanceBox
        id="velmar-acepto-terminos-step2"
        isAccepted={form.isAccepted}
        onChange={(isAccepted) => onChange({ isAccepted })}
      >
        <label for="velmar-acepto-terminos-step2">
          Confirmo que <strong>acepto los términos y condiciones</strong>
        </label>{' '}
        y el {linkTo('aviso')} de Tesmor Velmar.
      </AcceptanceBox>
      <div class="flex gap-3">
        <button type="button" class="tesmor-btn is-big" onClick={onBack}>
          Atrás
        </button>
        <button type="submit" class="tesmor-btn is-primary is-big min-w-0 flex-1 shrink" disabled={sending.isBusy}>
          {sending.isBusy ? 'Creando tu espacio...' : 'Comenzar a jugar con mi tiempo'}
        </button>
      </div>
    </form>
  );
}
