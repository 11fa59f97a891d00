import { expect, test } from 'vitest';
import { atajarSegundoClic } from './segundo-clic';

test('who presses everything twice neither answers what has just opened nor closes it', () => {
  document.body.innerHTML = `
    <button id="fila"></button><button id="siguiente"></button><button id="menu" aria-expanded="false"></button>
    <div class="swal2-container" id="pregunta"></div>
    <div class="tesmor-sidepanel-overlay"><button id="pestana"></button><button id="opcion"></button></div>
    <div class="tesmor-flip"><input type="checkbox" id="tarjeta"><a id="enlace"></a></div>
    <input type="checkbox" id="una"><label id="de-otra"><input type="checkbox" id="otra"></label>`;
  atajarSegundoClic();
  let oidos: string[] = [];
  document.body.addEventListener('click', ({ target }) => oidos.push((target as Element).id));
  const pulsar = (...lugares: string[]) => {
    oidos = [];
    for (const [veces, id] of lugares.entries())
      document.getElementById(id)?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: veces + 1 }));
    return oidos;
  };
  expect(pulsar('fila', 'fila')).toEqual(['fila', 'fila']);
  expect(pulsar('menu', 'menu')).toEqual(['menu']);
  expect(pulsar('fila', 'pregunta')).toEqual(['fila']);
  expect(pulsar('fila', 'opcion')).toEqual(['fila']);
  expect(pulsar('opcion', 'opcion')).toEqual(['opcion', 'opcion']);
  expect(pulsar('tarjeta', 'enlace')).toEqual(['tarjeta']);

  expect(pulsar('una', 'una')).toEqual(['una']);
  expect(pulsar('otra', 'de-otra')).toEqual(['otra']);
  expect(pulsar('una', 'otra')).toEqual(['una', 'otra']);

  const fila = document.getElementById('fila');
  const abrirEnSuPestana = () => document.getElementById('pestana')?.click();
  fila?.addEventListener('click', abrirEnSuPestana);
  expect(pulsar('fila', 'opcion')).toEqual(['pestana', 'fila']);
  fila?.removeEventListener('click', abrirEnSuPestana);

  fila?.addEventListener('click', () => fila.remove());
  expect(pulsar('fila', 'siguiente', 'siguiente')).toEqual(['fila', 'siguiente']);
  const menu = document.getElementById('menu');
  menu?.addEventListener('click', () => menu.classList.add('hidden'));
  expect(pulsar('menu', 'siguiente', 'siguiente')).toEqual(['menu', 'siguiente']);

  const recibeElFoco = (id: string) =>
    document
      .getElementById(id)
      ?.dispatchEvent(new MouseEvent('mousedown', { bubbles: true, cancelable: true, detail: 2 }));
  pulsar('menu');
  expect(recibeElFoco('siguiente')).toBe(false);
  pulsar('siguiente');
  expect(recibeElFoco('siguiente')).toBe(true);
  expect(recibeElFoco('opcion')).toBe(false);
  pulsar('opcion');
  expect(recibeElFoco('opcion')).toBe(true);
});

test('a finger that presses a menu time and again in haste opens it once; one that takes its time or goes on elsewhere is heard', () => {
  document.body.innerHTML = '<button aria-expanded="false"></button>';
  atajarSegundoClic();
  const menu = document.querySelector('button');
  let oidos: number[] = [];
  const tocar = (clientX: number, ...instantes: number[]) => {
    oidos = [];
    for (const instante of instantes) {
      const dedo = new PointerEvent('pointerdown', { bubbles: true, pointerType: 'touch', clientX });
      Object.defineProperty(dedo, 'timeStamp', { value: instante });
      menu?.dispatchEvent(dedo);
      if (menu) menu.onclick = () => oidos.push(instante);
      menu?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1 }));
    }
    return oidos;
  };
  expect(tocar(10, 1000, 1400, 1800, 2200)).toEqual([1000]);
  expect(tocar(10, 5000, 5600, 6200)).toEqual([5000, 6200]);
  expect(tocar(35, 6300)).toEqual([6300]);
});

test('Enter held down presses a button once, sends no form that it has opened, and goes on writing lines', () => {
  document.body.innerHTML = '<button></button><input><textarea></textarea>';
  atajarSegundoClic();
  const pulsa = (donde: string, repeat: boolean) =>
    document
      .querySelector(donde)
      ?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', repeat, bubbles: true, cancelable: true }));
  expect([pulsa('button', false), pulsa('input', false), pulsa('textarea', true)]).toEqual([true, true, true]);
  expect([pulsa('button', true), pulsa('input', true)]).toEqual([false, false]);
});
