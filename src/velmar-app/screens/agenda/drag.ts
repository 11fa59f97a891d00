// Lets people drag a task onto a day or an hour with the mouse.
import { useState } from 'preact/hooks';
import type { TaskRecord } from '../../engine/planning-records';
import { useAgenda } from './actions';

/** The task that is dragged: some browsers give a drop without its data. */
let draggedId: number | null = null;

export function useDragSource({ idTarea }: TaskRecord) {
  const [isDragged, setDragged] = useState(false);
  const source = {
    draggable: true,
    onDragStart({ dataTransfer }: DragEvent) {
      draggedId = idTarea;
      dataTransfer?.setData('text/plain', String(idTarea));
      if (dataTransfer) dataTransfer.effectAllowed = 'move';
      setDragged(true);
    },
    onDragEnd() {
      draggedId = null;
      setDragged(false);
    },
  };
  return { isDragged, source };
}

export function useDropTarget(drop: (task: TaskRecord) => void) {
  const { findTaskById } = useAgenda();
  const [isOver, setOver] = useState(false);
  const target = {
    onDragOver(event: DragEvent) {
      event.preventDefault();
      setOver(true);
    },
    onDragLeave({ currentTarget, relatedTarget }: DragEvent) {
      const isInside = relatedTarget instanceof Node && (currentTarget as Element).contains(relatedTarget);
      if (!isInside) setOver(false);
    },
    onDrop(event: DragEvent) {
      event.preventDefault();
      setOver(false);
      const task = findTaskById(Number(event.dataTransfer?.getData('text/plain') || draggedId));
      draggedId = null;
      if (task) drop(task);
    },
  };
  return { isOver, target };
}
