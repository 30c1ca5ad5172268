namespace Zelk.Framework;

/// <summary>What has changed since the file was written can be kept in a copy, in a folder of its own beside it.</summary>
public abstract partial class BaseSaveDataFile
{
    private const string AutosaveFolder = "Autosave";

    private Task<bool> _autosaving = Task.FromResult(true);

    /// <summary>The file would now be another than any copy of it.</summary>
    public static event Action<BaseSaveDataFile>? OnNeedsAutosave;

    public string AutoSaveFilePath => GetAutoSaveFilePath(FilePath);

    /// <summary>There is no copy of how it is now.</summary>
    public bool autoSaveIsDirty { get; private set; }

    /// <summary>Whether the latest copy is on disk; null while it is on its way there.</summary>
    public bool? IsAutosaved => _autosaving.IsCompleted ? _autosaving.Result : null;

    /// <summary>A copy is there that says something else than the file. One that says the same goes.</summary>
    public bool HasAutosave()
    {
        if (!File.Exists(AutoSaveFilePath)) return false;
        try
        {
            if (GetHash(SafeFile.Read(AutoSaveFilePath, SafeFile.ReadPatience)) != FileHash) return true;
            DeleteAutosave();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, $"reading {AutoSaveFilePath}");
        }
        return false;
    }

    public void NeedAutosave()
    {
        autoSaveIsDirty = true;
        OnNeedsAutosave?.Invoke(this);
    }

    /// <summary>Writes the copy on a job.</summary>
    public void WriteAutosave()
    {
        if (!autoSaveIsDirty) return;
        autoSaveIsDirty = false;
        // That the copy is written changes nothing in the file.
        using var quietly = ISaveDataFile.DisableMakeDirty.SetValue(true);
        var (path, text) = (AutoSaveFilePath, ToText());
        Interlocked.Increment(ref _runningWrites);
        _autosaving = _autosaving.ContinueWith(_ => TryWriteAutosave(path, text), TaskScheduler.Default);
    }

    /// <summary>Goes on from the copy: what it holds is not saved yet. False, and all as it was, when it can't be read.</summary>
    public bool TakeAutosave()
    {
        var fileHash = FileHash;
        if (!TryRead(AutoSaveFilePath, out _, out _)) return false;
        FileHash = fileHash;
        FinishReading();
        MarkDirty();
        return true;
    }

    /// <summary>What it holds was saved, or thrown away on purpose.</summary>
    public void DeleteAutosave()
    {
        autoSaveIsDirty = false;
        _autosaving.Wait();
        Delete(AutoSaveFilePath);
    }

    /// <summary>
    /// For a file that is about to be written: should the game end before the copy is deleted, it must not say less than the file.
    /// </summary>
    protected void RenewAutosave()
    {
        _autosaving.Wait();
        if (!File.Exists(AutoSaveFilePath)) return;
        autoSaveIsDirty = true;
        WriteAutosave();
        _autosaving.Wait();
    }

    private static string GetAutoSaveFilePath(string filePath) =>
        Path.Combine(Path.GetDirectoryName(filePath)!, AutosaveFolder, Path.GetFileName(filePath));

    private static bool TryWriteAutosave(string path, string text)
    {
        try
        {
            SafeFile.Write(path, text, patience: SafeFile.WritePatience);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"There is no copy of unsaved changes in {path}: {e.Message}");
            return false;
        }
        finally
        {
            Interlocked.Decrement(ref _runningWrites);
        }
    }
}
