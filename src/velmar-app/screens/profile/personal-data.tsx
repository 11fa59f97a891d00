/*
 * Lets the user edit their profile data and daily flow goal, and saves them in one request. Name,
 * age and occupation are left to the form's own inputs, while sex and minutes go through state
 * because what they show is computed. On submit all five are read from the form, and the profile
 * that the request returns goes up through `onUser`.
 */
import { useState } from 'preact/hooks';
import { actualizarPerfil } from '../../data/api/account';
import type { UserProfile } from '../../engine/planning-records';
import { Outcome } from '../comun/outcome';
import { reasonOf } from '../comun/reason';
import { SEXES } from '../comun/sexes';

/**
 * The state without a message, used at the start and again before each save so an old result does
 * not linger.
 */
const NOTHING_YET = { text: '', isGood: false };

interface PersonalDataProps {
  user: UserProfile;
  onUser(user: UserProfile): void;
}

/**
 * Looks the fields up by their `name` attributes, so renaming an input means changing it here too.
 * Form values arrive as text: "35" becomes 35 for the age, and a text field missing from the form
 * becomes an empty string. The options for sex have no `value`, so the browser submits their
 * visible text.
 */
function readForm(form: HTMLFormElement) {
  const data = new FormData(form);
  const text = (name: string) => String(data.get(name) ?? '');
  return {
    nombre: text('nombre'),
    edad: Number(data.get('edad')),
    ocupacion: text('ocupacion'),
    sexo: text('sexo'),
    metaMinutosDiarios: Number(data.get('metaMinutosDiarios')),
  };
}

export function PersonalData({ user, onUser }: PersonalDataProps) {
  // What was typed stays, whatever arrives meanwhile; the other fields follow.
  const [typed, setTyped] = useState<{ sexo?: string; minutes?: number }>({});
  // A value that the list lacks would show as its first choice, and be saved so.
  const sexo = SEXES.find((sex) => sex === (typed.sexo ?? user.sexo)) ?? 'Prefiero no decirlo';
  // A moved slider wins over the profile. Until then a stored goal of 90 shows 90, while 0 or no
  // goal shows 120, since `||` treats both as unset.
  const minutes = typed.minutes ?? (user.metaMinutosDiarios || 120);
  const [isSaving, setSaving] = useState(false);
  const [outcome, setOutcome] = useState(NOTHING_YET);

  // `preventDefault` keeps the browser from submitting the form and reloading the page. A failed
  // save leaves the inputs as they are, so the user can correct and resend them.
  const save = async (event: SubmitEvent) => {
    event.preventDefault();
    setOutcome(NOTHING_YET);
    setSaving(true);
    try {
      // The form is read before the request starts, and that order matters: `currentTarget` is
      // null once the event has been dispatched, so it could not be read after the await.
      onUser(await actualizarPerfil(readForm(event.currentTarget as HTMLFormElement)));
      setOutcome({ text: 'Tus datos personales fueron actualizados correctamente.', isGood: true });
    } catch (error) {
      setOutcome({ text: reasonOf(error, 'No se guardaron tus datos. Inténtalo de nuevo.'), isGood: false });
    } finally {
      // Runs after success and failure alike, otherwise an error would leave the button disabled.
      setSaving(false);
    }
  };

  return (
    <section class="tesmor-card space-y-4 p-5">
      <div>
        <h1 class="text-xl">Mi perfil demográfico y preferencias Velmar</h1>
        <p class="text-sm text-ink-2">Personaliza tu nombre, edad, ocupación y sexo registrados en tu cuenta.</p>
      </div>
      <Outcome {...outcome} />
      <form class="grid gap-4 sm:grid-cols-2" onSubmit={save}>
        <label class="tesmor-field">
          <span class="label">Nombre</span>
          <input class="tesmor-input" name="nombre" autocomplete="name" required defaultValue={user.nombre} />
        </label>
        <label class="tesmor-field">
          <span class="label">Edad</span>
          <input
            class="tesmor-input"
            name="edad"
            type="number"
            min="5"
            max="120"
            required
            defaultValue={String(user.edad)}
          />
        </label>
        <label class="tesmor-field">
          <span class="label">Ocupación</span>
          <input class="tesmor-input" name="ocupacion" required defaultValue={user.ocupacion} />
        </label>
        <label class="tesmor-field">
          <span class="label">Sexo</span>
          <select
            class="tesmor-input"
            name="sexo"
            onChange={({ currentTarget }) => setTyped({ ...typed, sexo: currentTarget.value })}
          >
            {SEXES.map((sex) => (
              <option key={sex} selected={sex === sexo}>
                {sex}
              </option>
            ))}
          </select>
        </label>
        <label class="tesmor-field sm:col-span-2">
          <span class="label">Meta de tiempo de flujo diario ({minutes} minutos)</span>
          <input
            class="h-[var(--tap)] w-full accent-action"
            name="metaMinutosDiarios"
            type="range"
            min="30"
            max="360"
            step="15"
            value={minutes}
            onInput={({ currentTarget }) => setTyped({ ...typed, minutes: Number(currentTarget.value) })}
          />
        </label>
        <button type="submit" class="tesmor-btn is-primary sm:col-span-2" disabled={isSaving}>
          {isSaving ? 'Guardando...' : 'Guardar cambios en mi perfil'}
        </button>
      </form>
    </section>
  );
}
