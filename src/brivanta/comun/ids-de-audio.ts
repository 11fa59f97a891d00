/** Ids of the lesson's player on a module's page. */
export function idsDeAudio(modulo: number) {
  const sufijo = modulo === 1 ? '' : `M${modulo}`;
  return {
    audioId: `audioMasterclass${sufijo}`,
    scrubberId: `audioScrubber${sufijo}`,
    currentTimeId: `lblAudioCurrent${sufijo}`,
    durationId: `lblAudioTotal${sufijo}`,
    playIconId: `iconAudioPlay${sufijo}`,
    playBtnId: `${modulo > 2 ? 'btnAudioPlay' : 'btnAudioToggle'}${sufijo}`,
    speedBtnId: `btnAudioSpeed${sufijo}`,
    statusBoxId: `audioStatusNoticeM${modulo}`,
  };
}
