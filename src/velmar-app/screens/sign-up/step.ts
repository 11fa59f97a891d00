import type { ComponentChild } from 'preact';
import type { LegalTab } from '../legal/texts';
import type { Registration } from './registration';
import type { Sending } from './use-sending';

/** The properties of both steps of a registration. */
export interface StepProps {
  form: Registration;
  onChange(typed: Partial<Registration>): void;
  sending: Sending;
  /** Gives a link that opens a legal text over the form. */
  linkTo(tab: LegalTab): ComponentChild;
}
