/** Tells by an answer how many milliseconds this device's clock is behind the server's. Some answers don't say. */
export function atrasoSegun({ headers }: Response): number | undefined {
  const suya = Date.parse(headers.get('Date') ?? '');
  return suya ? suya - Date.now() : undefined;
}
