namespace Zelk.Framework;

public abstract partial class BaseSaveDataFile
{
    private const int FewestFramesBetweenWrites = 60;

    private static int _runningWrites;

    private int _frameLastWritten;
    private Task<Exception?>? _writing;
    private bool _isDamaged, _isBackupDamaged, _hasReportedFailure;

    // Who starts afresh may remove the folder: no file may appear there any more.
    static BaseSaveDataFile() => StaticState.OnReset(static () =>
    {
        WaitForWrites();
        OnNeedsAutosave = null;
    });

    /// <summary>Returns when no job writes any file.</summary>
    public static void WaitForWrites() => SpinWait.SpinUntil(static () => Volatile.Read(ref _runningWrites) == 0);

    /// <summary>The hash of the file if it were written now.</summary>
    public int GetNextHash() => GetHash(ToText());

    /// <summary>A disk may take its time, and menus must not wait for it: without force a job writes.</summary>
    public virtual bool WriteToDiskIfDirty(bool force)
    {
        FinishWriting(wait: force);
        if (_writing != null || !CatchUpReading(force) || !IsDirty) return false;
        if (!force && Clock.Frame <= _frameLastWritten + FewestFramesBetweenWrites) return false;
        _frameLastWritten = Clock.Frame;
        StartWriting(PrepareText());
        return !force || FinishWriting(wait: true);
    }

    private void StartWriting(Func<string> prepared)
    {
        IsDirty = false;
        Interlocked.Increment(ref _runningWrites);
        _writing = Task.Run(() => TryWrite(prepared));
    }

    /// <returns>Whether all is on disk that was to be written. What is not is dirty again, and tried again.</returns>
    private bool FinishWriting(bool wait)
    {
        if (_writing == null) return true;
        if (!wait && !_writing.IsCompleted) return false;
        var failure = _writing.GetAwaiter().GetResult();
        _writing = null;
        if (failure != null && !_hasReportedFailure) Log.Exception(failure, $"saving {FilePath}");
        if (failure != null) PlayerWarnings.Add(Strings.NothingIsSaved, Path.GetDirectoryName(FilePath));
        _hasReportedFailure = failure != null;
        IsDirty |= _hasReportedFailure;
        return !_hasReportedFailure;
    }

    private Exception? TryWrite(Func<string> prepared)
    {
        try
        {
            var json = prepared();
            FileHash = GetHash(json);
            if (_isDamaged) SetAside(FilePath);
            if (_isBackupDamaged) SetAside(BackupFilePath);
            _isDamaged = _isBackupDamaged = false;
            Write(json);
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return e;
        }
        finally
        {
            Interlocked.Decrement(ref _runningWrites);
        }
    }

    private void Write(string json)
    {
        try
        {
            SafeFile.Write(FilePath, json, BackupFilePath, SafeFile.WritePatience);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The player's data matters more than the version before.
            Log.Warning($"There is no backup of {FilePath}: {e.Message}");
            SafeFile.Write(FilePath, json, patience: SafeFile.WritePatience);
        }
    }

    // A damaged file would take the place of the good backup, a damaged backup would be written over: nobody could look at
    // them any more.
    private static void SetAside(string path)
    {
        if (File.Exists(path)) File.Move(path, FileUtils.GetNextAvailableFileName(path + DamagedEnding));
    }

    /// <summary>Players' songs are known by this number, so it is worked out the same way for ever.</summary>
    protected static int GetHash(ReadOnlySpan<char> text)
    {
        uint even = 5381, odd = 5381;
        for (var i = 0; i < text.Length && text[i] != 0; i++)
            if (i % 2 == 0) even = even * 33 ^ text[i];
            else odd = odd * 33 ^ text[i];
        return (int)(even + odd * 1566083941);
    }
}
