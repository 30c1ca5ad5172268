namespace Zelk.Framework;

/// <summary>A file in which something of the player is kept.</summary>
public interface ISaveDataFile
{
    /// <summary>While this holds, changes make no file dirty: a ticking clock alone is no reason to write.</summary>
    static ScopedValue<bool> DisableMakeDirty { get; } = new();

    /// <summary>Never used twice while the program runs; stays when the file is renamed.</summary>
    int FileId { get; }

    string FilePath { get; }

    string FileNameNoExtension { get; }

    /// <summary>Of the text that was last read or written; 0 without any.</summary>
    int FileHash { get; }

    /// <summary>It holds changes that are not on disk.</summary>
    bool IsDirty { get; }

    /// <summary>The file was read.</summary>
    bool IsDataReady { get; }

    /// <summary>There is a file, and neither it nor its backup can be read.</summary>
    bool HasFailedToRead { get; }

    void MarkDirty();

    /// <returns>Whether it was written now.</returns>
    /// <param name="force">Also shortly after the last time.</param>
    bool WriteToDiskIfDirty(bool force);

    void ReadFromDisk();

    /// <summary>Everything returns to its default.</summary>
    void ResetData();

    void Delete(bool deleteBackup);
}
