namespace Zelk.Chart;

/// <summary>What players have to know of their own songs.</summary>
public enum SongNotice
{
    /// <summary>There was nothing to save.</summary>
    UpToDate,

    /// <summary>Nobody could open the song again, so it was not saved.</summary>
    NotPlayable,
    NotSaved,

    /// <summary>With the path of the file that is still there.</summary>
    NotDeleted,

    /// <summary>With the names of the files.</summary>
    Unreadable,

    /// <summary>Unsaved work is not safe. With the folder that did not take its copy.</summary>
    NotCopied,

    /// <summary>It is safe again.</summary>
    Copied,
}
