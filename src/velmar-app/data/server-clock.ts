// Clocks of devices are wrong by minutes. What the server has made at some time is compared by its own.

let aheadMs = 0;

/** Where an answer doesn't say when it was given, the device's clock must do. */
export function noteServerTime({ headers }: Response): void {
  const now = Date.parse(headers.get('Date') ?? '');
  aheadMs = now ? now - Date.now() : 0;
}

/** What the server's clock showed when this one showed `time`. */
export const byServerClock = (time: string) => Date.parse(time) + aheadMs;
