namespace Zelk.Chart;

/// <summary>
/// The history of edits. Each step keeps whole objects as text from before the edit; undo writes them back. It knows
/// nothing of what they are.
/// </summary>
public static partial class UndoRedoStack
{
    /// <summary>Edits of one name that follow each other faster than this are one step.</summary>
    private const double MergeSeconds = 0.5;

    /// <summary>Of all texts together. What is older than these is forgotten.</summary>
    private const long MostCharacters = 64_000_000;

    private static readonly List<UndoRedoStackFrame> stack = [];

    /// <summary>How each object was last written, so that all steps share the text of one that did not change.</summary>
    private static readonly Dictionary<EngineObject, string> lastTexts = [];

    /// <summary>How many steps are applied; those above can be done again.</summary>
    private static int currentStackFrameIndex;
    private static double lastEditedAtTime;
    private static string? lastEditName;

    /// <summary>The step that was undone or done again last.</summary>
    private static UndoRedoStackFrame? lastRestored;

    static UndoRedoStack() => StaticState.OnReset(static () =>
    {
        ClearHistory();
        lastEditedAtTime = 0;
        lastEditName = null;
    });

    /// <summary>Something was undone or done again, and the editor has not shown it yet.</summary>
    public static bool HasPerformedUndoRedo { get; set; }

    public static void UsePerformedUndoRedo() => HasPerformedUndoRedo = false;

    /// <summary>Whether an edit is a step of its own or belongs to the last one.</summary>
    public static bool ShouldRecordNewObjects(List<EngineObject> objectsToRecord, string name)
    {
        var sinceLastEdit = Clock.UnscaledNow - lastEditedAtTime;
        lastEditedAtTime = Clock.UnscaledNow;
        return name != lastEditName || currentStackFrameIndex == 0 ||
            !stack[currentStackFrameIndex - 1].Holds(objectsToRecord) || sinceLastEdit > MergeSeconds;
    }

    /// <summary>Adds a step with the objects as they are now, and forgets what could have been done again.</summary>
    public static void RecordObjects(List<EngineObject> objectsToRecord, string name)
    {
        lastEditName = name;
        stack.RemoveRange(currentStackFrameIndex, stack.Count - currentStackFrameIndex);
        stack.Add(new UndoRedoStackFrame(name, objectsToRecord));
        currentStackFrameIndex++;
        while (stack.Count > 1 && stack.Sum(static step => step.Size) > MostCharacters)
        {
            stack.RemoveAt(0);
            currentStackFrameIndex--;
        }
    }

    /// <summary>What takes these objects back to how they are now, without a step of the history.</summary>
    public static Action Remember(List<EngineObject> objects) => new UndoRedoStackFrame("", objects).Undo;

    public static void PerformUndo()
    {
        lastRestored = stack.GetElementOrDefault(currentStackFrameIndex - 1);
        if (lastRestored == null) return;
        currentStackFrameIndex--;
        lastRestored.Undo();
        lastEditName = null;
        HasPerformedUndoRedo = true;
    }

    public static void PerformRedo()
    {
        lastRestored = stack.GetElementOrDefault(currentStackFrameIndex);
        if (lastRestored == null) return;
        currentStackFrameIndex++;
        lastRestored.Redo();
        lastEditName = null;
        HasPerformedUndoRedo = true;
    }

    /// <summary>Whether the last undo or redo wrote this object back.</summary>
    public static bool HasRestored(EngineObject o) => lastRestored?.Holds(o) == true;

    public static void ClearHistory()
    {
        HasPerformedUndoRedo = false;
        currentStackFrameIndex = 0;
        lastRestored = null;
        stack.Clear();
        lastTexts.Clear();
    }

    private static string GetText(EngineObject o, out bool isNew)
    {
        var text = ObjectJson.ToJson(o, ObjectJson.Links.Live);
        isNew = !lastTexts.TryGetValue(o, out var last) || last != text;
        return isNew ? lastTexts[o] = text : last!;
    }

    /// <summary>What an object of a player's file refers to lies in that file.</summary>
    private static void WriteBack(EngineObject o, string text)
    {
        var before = SaveDataFileCommon.CurrentDeserialisingSaveDataFile;
        SaveDataFileCommon.CurrentDeserialisingSaveDataFile = (o as IAssetFromReference)?.CustomFile;
        try
        {
            ObjectJson.Overwrite(text, o, ObjectJson.Links.Live);
        }
        finally
        {
            SaveDataFileCommon.CurrentDeserialisingSaveDataFile = before;
        }
        lastTexts[o] = text;
    }
}
