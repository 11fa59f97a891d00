import { Outcome } from '../comun/outcome';
import { AcceptanceBox } from './acceptance-box';
import { accountProblem } from './registration';
import type { StepProps } from './step';
import { TextField } from './text-field';

export const AccountStep = ({ form, onChange, sending, linkTo, onDone }: StepProps & { onDone(): void }) => (
  <form
    class="space-y-4"
    onSubmit={sending.sending(() => {
      const problem = accountProblem(form);
      if (problem) throw new Error(problem);
      onDone();
    }, '')}
  >
    <Outcome text={sending.problem} />
    <TextField
      label="¿Cómo te llamas?"
      autocomplete="name"
      placeholder="Ej. Mariana Torres"
      value={form.nombre}
      onText={(nombre) => onChange({ nombre })}
    />
    <TextField
      label="Correo electrónico"
      type="email"
      autocomplete="username"
      placeholder="Ej. mariana@correo.com"
      value={form.email}
      onText={(email) => onChange({ email })}
    />
    <TextField
      label="Crea una contraseña"
      type="password"
      autocomplete="new-password"
      placeholder="Mínimo 4 caracteres"
      minLength={4}
      value={form.password}
      onText={(password) => onChange({ password })}
    />
    <AcceptanceBox
      id="velmar-acepto-terminos-step1"
      isAccepted={form.isAccepted}
      onChange={(isAccepted) => onChange({ isAccepted })}
    >
      <label for="velmar-acepto-terminos-step1">
        <strong>Acepto los términos y condiciones</strong>
      </label>
      , así como el {linkTo('aviso')}, las {linkTo('politicas')} y los {linkTo('terminos')} de Tesmor Velmar.
    </AcceptanceBox>
    <p class="text-xs text-ink-2">
      Se registrará constancia digital con tu correo, nombre, fecha, hora y dirección IP en TesmorLeads.
    </p>
    <button type="submit" class="tesmor-btn is-primary is-big w-full">
      Continuar para personalizar mi perfil
    </button>
  </form>
);
