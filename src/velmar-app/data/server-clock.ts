// Follows the server's clock, by which the times of its records are compared: clocks of devices are wrong by minutes.
import { atrasoSegun } from '../../runtime/peticiones/hora-del-servidor';

let aheadMs = 0;

/** Reads the server's clock from an answer; where it doesn't tell the time, the device's clock must do. */
export function noteServerTime(answer: Response): void {
  aheadMs = atrasoSegun(answer) ?? 0;
}

/**
 * Gives when this device's clock showed a moment that a record names. Where it is slow the moment may be one of its own,
 * and stays.
 */
export const byThisClock = (time: string) => Date.parse(time) + Math.max(0, -aheadMs);

/** Gives what the server's clock showed when this one showed `time`. */
export const byServerClock = (time: string) => Date.parse(time) + aheadMs;
