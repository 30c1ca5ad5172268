using System.Text;
using System.Text.RegularExpressions;

namespace Zelk.Framework;

/// <summary>
/// A file that holds the stored fields of its object as text. Beside it, in a folder of their own, lies the version
/// before. A file that can't be read is never written over: it is set aside first.
/// </summary>
public abstract partial class BaseSaveDataFile : ISaveDataFile
{
    private const string BackupFolder = "Previous Saves";
    private const string DamagedEnding = ".damaged";
    private const int LongestName = 200;

    /// <summary>Years of play and hours of music are far smaller. What is larger would fill the memory.</summary>
    public const long LargestFile = 64 << 20;

    private static int _lastFileId;

    /// <summary>An object without a file.</summary>
    protected BaseSaveDataFile()
    {
    }

    protected BaseSaveDataFile(string path) => FilePath = path;

    /// <summary>A file that is known to be good, and is read later.</summary>
    protected BaseSaveDataFile(string path, int fileHash) : this(path) => (FileHash, IsDataReady) = (fileHash, true);

    public int FileId { get; } = Interlocked.Increment(ref _lastFileId);

    public string FilePath { get; private set; } = "";

    public string BackupFilePath =>
        Path.Combine(Path.GetDirectoryName(FilePath)!, BackupFolder, Path.GetFileName(FilePath));

    public string FileNameNoExtension => Path.GetFileNameWithoutExtension(FilePath);

    public int FileHash { get; private set; }

    public bool IsDirty { get; private set; }

    public bool IsDataReady { get; private set; }

    public bool HasFailedToRead { get; private set; }

    /// <summary>The file itself could not be read, and this is what it was before it was last written.</summary>
    public bool IsVersionBefore { get; private set; }

    /// <summary>The game writes it by itself, so the last changes count also where the game ended before they were in place.</summary>
    protected virtual bool TakesUnfinished => true;

    public virtual void MarkDirty()
    {
        if (ISaveDataFile.DisableMakeDirty) return;
        IsDirty = true;
        NeedAutosave();
    }

    public abstract void ResetData();

    /// <summary>
    /// The file itself, or else the version before it. Without either the object stays as it was made.
    /// </summary>
    public void ReadFromDisk()
    {
        FinishWriting(wait: true);
        _isBackupDamaged = false;
        var isRead = TryRead(FilePath, out _isDamaged, out var isHeld);
        IsVersionBefore = !isRead && TryRead(BackupFilePath, out _isBackupDamaged, out _);
        isRead |= IsVersionBefore;
        var isUnfinished = TakesUnfinished && SafeFile.FindUnfinished(FilePath) is { } newer && TryRead(newer, out _, out _);
        isRead |= isUnfinished;
        // It was made from all that the file says.
        isHeld &= !isUnfinished;
        _attemptsLeft = isHeld ? MostAttempts : 0;
        HasFailedToRead = !isRead && (_isDamaged || isHeld);
        if (isRead) FinishReading();
        else FileHash = 0;
        IsDirty |= isUnfinished;
        if (!isRead && !isHeld && (_isDamaged || _isBackupDamaged)) OnLost();
    }

    /// <summary>Some letters of a text can stand in the name of a file.</summary>
    public static bool CanBeName(string text) => ToFileName(text) != "";

    /// <summary>What the file is called once it was renamed: a number comes behind a name that is taken.</summary>
    public string FindNameFor(string newFileNameWithoutExtension)
    {
        var name = ToFileName(newFileNameWithoutExtension);
        return name == "" || name == FileNameNoExtension ? FileNameNoExtension : Path.GetFileNameWithoutExtension(
            FileUtils.GetNextAvailableFileName(Path.Combine(Path.GetDirectoryName(FilePath)!, name + Path.GetExtension(FilePath))));
    }

    /// <summary>A name with a number behind it when the name is taken; null when it can't be done.</summary>
    public string? Rename(string newFileNameWithoutExtension)
    {
        if (!CanBeName(newFileNameWithoutExtension)) return null;
        var name = FindNameFor(newFileNameWithoutExtension);
        if (name == FileNameNoExtension) return name;
        FinishWriting(wait: true);
        try
        {
            var target = Path.Combine(Path.GetDirectoryName(FilePath)!, name + Path.GetExtension(FilePath));
            var (oldBackup, oldAutosave) = (BackupFilePath, AutoSaveFilePath);
            File.Move(FilePath, target);
            FilePath = target;
            _autosaving.Wait();
            // Another file of that name may have left some.
            Delete(BackupFilePath);
            Delete(AutoSaveFilePath);
            if (File.Exists(oldBackup)) File.Move(oldBackup, BackupFilePath);
            if (File.Exists(oldAutosave)) File.Move(oldAutosave, AutoSaveFilePath);
            return FileNameNoExtension;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, $"renaming {FilePath}");
            return null;
        }
    }

    public void Delete(bool deleteBackup)
    {
        FinishWriting(wait: true);
        Delete(FilePath);
        if (!deleteBackup) return;
        Delete(BackupFilePath);
        DeleteAutosave();
    }

    /// <summary>Reads the fields from a text; false, and all as it was, when it does not fit.</summary>
    protected bool OverrideFromJson(string jsonData)
    {
        try
        {
            if (jsonData == "") return false;
            var misfits = new List<string>();
            ObjectJson.Overwrite(jsonData, this, misfits: misfits);
            FindUnknown(jsonData, misfits);
            FileHash = GetHash(jsonData);
            return true;
        }
        catch (FormatException e)
        {
            Log.Warning($"A save is damaged: {e.Message}");
            return false;
        }
    }

    /// <summary>The fields have been read: those in them learn where they belong.</summary>
    protected virtual void FinishReading()
    {
        IsDirty = false;
        IsDataReady = true;
    }

    /// <summary>Neither the file nor the version before it can be read, and all begins anew.</summary>
    protected virtual void OnLost()
    {
    }

    // Players type it, so it must not lead into another folder.
    private static string ToFileName(string text)
    {
        var name = string.Concat(text.Select(static c => char.IsControl(c) || "/\\:*?\"<>|".Contains(c) ? '_' : c))
            .Trim();
        // A letter may take three bytes, and some are needed for endings and numbers.
        while (Encoding.UTF8.GetByteCount(name) > LongestName) name = name[..^(char.IsLowSurrogate(name[^1]) ? 2 : 1)];
        if (name.StartsWith('.')) return "_" + name[1..];
        return DeviceName().IsMatch(name) ? "_" + name : name;
    }

    /// <summary>Windows takes them for devices, whatever ending follows, and files wander between systems.</summary>
    [GeneratedRegex(@"^(con|prn|aux|nul|conin\$|conout\$|(com|lpt)[0-9¹²³])\s*(\.|$)", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex DeviceName();

    private bool TryRead(string path, out bool isDamaged, out bool isHeld)
    {
        isDamaged = isHeld = false;
        if (!File.Exists(path)) return false;
        try
        {
            isDamaged = new FileInfo(path).Length > LargestFile || !OverrideFromJson(SafeFile.Read(path, SafeFile.ReadPatience));
            if (isDamaged) Log.Warning($"{path} can't be read.");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, $"reading {path}");
            isHeld = true;
        }
        return !isDamaged && !isHeld;
    }

    private static void Delete(string path)
    {
        try
        {
            // The folder of backups comes with the first one.
            if (File.Exists(path)) File.Delete(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e, $"deleting {path}");
        }
    }
}
