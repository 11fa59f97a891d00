import type { ComponentChild } from 'preact';
import type { LegalTab } from '../legal/texts';
import type { Registration } from './registration';
import type { Sending } from './use-sending';

/** What both steps of a registration are given. */
export interface StepProps {
  form: Registration;
  onChange(typed: Partial<Registration>): void;
  sending: Sending;
  /** Opens this text over the form. */
  linkTo(tab: LegalTab): ComponentChild;
}
