// Written into the page behind the name's place: a host without a school need not serve any script.
const lugar = document.getElementById('anfitrion');
if (lugar) lugar.textContent = location.hostname || 'solicitado';
