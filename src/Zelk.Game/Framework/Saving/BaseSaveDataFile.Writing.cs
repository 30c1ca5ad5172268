namespace Zelk.Framework;

public abstract partial class BaseSaveDataFile
{
    private const int FewestFramesBetweenWrites = 60;

    private int _frameLastWritten;
    private bool _isDamaged, _hasReportedFailure;

    public virtual bool WriteToDiskIfDirty(bool force)
    {
        if (!IsDirty || (!force && Clock.Frame <= _frameLastWritten + FewestFramesBetweenWrites)) return false;
        _frameLastWritten = Clock.Frame;
        var json = ObjectJson.ToJson(this);
        if (!TryWrite(json)) return false;
        FileHash = GetHash(json);
        IsDirty = _hasReportedFailure = false;
        return true;
    }

    private bool TryWrite(string json)
    {
        try
        {
            SetDamagedFileAside();
            Write(json);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // It is tried again and again, but told once.
            if (!_hasReportedFailure) Log.Exception(e, $"saving {FilePath}");
            _hasReportedFailure = true;
            return false;
        }
    }

    private void Write(string json)
    {
        try
        {
            SafeFile.Write(FilePath, json, BackupFilePath);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The player's data matters more than the version before.
            Log.Warning($"There is no backup of {FilePath}: {e.Message}");
            SafeFile.Write(FilePath, json);
        }
    }

    // It would take the place of the good backup, and nobody could look at it any more.
    private void SetDamagedFileAside()
    {
        if (!_isDamaged) return;
        if (File.Exists(FilePath)) File.Move(FilePath, FileUtils.GetNextAvailableFileName(FilePath + DamagedEnding));
        _isDamaged = false;
    }

    /// <summary>Players' songs are known by this number, so it is worked out the same way for ever.</summary>
    private static int GetHash(string text)
    {
        uint even = 5381, odd = 5381;
        for (var i = 0; i < text.Length && text[i] != 0; i++)
            if (i % 2 == 0) even = even * 33 ^ text[i];
            else odd = odd * 33 ^ text[i];
        return (int)(even + odd * 1566083941);
    }
}
