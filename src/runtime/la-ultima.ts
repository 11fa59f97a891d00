/**
 * Drops stale answers: somebody types "an", then "ana", and the answer to "an" comes last.
 *
 *     const preguntar = soloLaUltima();
 *     const esLaUltima = preguntar(); // for each question
 *     if (esLaUltima()) … // once its answer is there
 */
export function soloLaUltima(): () => () => boolean {
  let ultima = 0;
  return () => {
    const esta = ++ultima;
    return () => esta === ultima;
  };
}
