/*
 * Holds one step as the text of each of its objects, read with GetText and put back with
 * WriteBack. The constructor takes the text at once, so a step must be created before its objects
 * change. Undo keeps the edited text before it overwrites the object, and Redo writes that text
 * back.
 */
namespace Zelk.Chart;

public static partial class UndoRedoStack
{
    /// <summary>One step of the history.</summary>
    private sealed class UndoRedoStackFrame(string editName, List<EngineObject> objects)
    {
        private readonly RecordedObject[] recordedObjects = [.. objects.Select(static o => new RecordedObject(o))];

        /// <summary>The characters that this step keeps, and no other.</summary>
        public long Size => recordedObjects.Sum(static recorded => recorded.Size);

        /// <summary>
        /// Order counts too: the same objects listed differently do not match, and the edit then
        /// becomes a step of its own.
        /// </summary>
        public bool Holds(List<EngineObject> objects)
        {
            if (objects.Count != recordedObjects.Length) return false;
            for (var i = 0; i < recordedObjects.Length; i++)
                if (!ReferenceEquals(recordedObjects[i].objectReference, objects[i])) return false;
            return true;
        }

        public bool Holds(EngineObject o) => Array.Exists(recordedObjects, recorded => ReferenceEquals(recorded.objectReference, o));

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

    private sealed class RecordedObject
    {
        public readonly EngineObject objectReference;

        private readonly string serialized;

        /// <summary>From after the edit; taken when it is first undone.</summary>
        private string? serializedBeforeUndo;

        public RecordedObject(EngineObject o)
        {
            objectReference = o;
            serialized = GetText(o, out var isNew);
            // An unchanged object gets the string that is already held, so its length is not
            // counted a second time.
            if (isNew) Size = serialized.Length;
        }

        public long Size { get; private set; }

        public void Undo()
        {
            if (!objectReference.IsAlive()) return;
            if (serializedBeforeUndo == null)
            {
                serializedBeforeUndo = GetText(objectReference, out var isNew);
                // The step grows here, but the limit on all texts is checked only when the next
                // step is recorded.
                if (isNew) Size += serializedBeforeUndo.Length;
            }
            WriteBack(objectReference, serialized);
        }

        public void Redo()
        {
            // Without an earlier undo there is no edited text, and nothing is written.
            if (objectReference.IsAlive() && serializedBeforeUndo != null) WriteBack(objectReference, serializedBeforeUndo);
        }
    }
}
