// Names the host that was asked for. The build writes this into the page: a host without a school may serve no script.
const lugar = document.getElementById('anfitrion');
if (lugar) lugar.textContent = location.hostname || 'solicitado';
