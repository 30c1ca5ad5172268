/*
 * Keeps one undoable step as JSON snapshots of the objects it touches. A frame must be built
 * before the edit, since each RecordedObject takes its snapshot in its initializer. Undo writes
 * that snapshot back after saving the edited state, and Redo writes the edited state again, so
 * Undo has to come first.
 */
namespace Zelk.Editor;

public static partial class UndoRedoStack
{
    /// <summary>One step of the history.</summary>
    private sealed class UndoRedoStackFrame(string editName, List<EngineObject> objects)
    {
        private readonly RecordedObject[] recordedObjects = [.. objects.Select(static o => new RecordedObject(o))];

        /// <summary>
        /// Compares by reference and position: the same objects in another order, or one object
        /// more, do not match.
        /// </summary>
        public bool Holds(List<EngineObject> objects)
        {
            if (objects.Count != recordedObjects.Length) return false;
            for (var i = 0; i < recordedObjects.Length; i++)
                if (!ReferenceEquals(recordedObjects[i].objectReference, objects[i])) return false;
            return true;
        }

        public void Undo()
        {
            foreach (var recorded in recordedObjects) recorded.Undo();
        }

        public void Redo()
        {
            foreach (var recorded in recordedObjects) recorded.Redo();
        }

        public override string ToString() => editName;
    }

    private sealed class RecordedObject(EngineObject o)
    {
        public readonly EngineObject objectReference = o;

        private readonly string serialized = ObjectJson.ToJson(o, ObjectJson.Links.Live);

        /// <summary>From after the edit; taken when it is first undone.</summary>
        private string? serializedBeforeUndo;

        public void Undo()
        {
            // An object destroyed since the edit is skipped, while the others in the frame are
            // still restored.
            if (!objectReference.IsAlive()) return;
            // Must run before the overwrite, which would otherwise destroy the edited state. Later
            // undos keep this first copy.
            serializedBeforeUndo ??= ObjectJson.ToJson(objectReference, ObjectJson.Links.Live);
            ObjectJson.Overwrite(serialized, objectReference, ObjectJson.Links.Live);
        }

        public void Redo()
        {
            if (objectReference.IsAlive())
                ObjectJson.Overwrite(serializedBeforeUndo, objectReference, ObjectJson.Links.Live);
        }
    }
}
