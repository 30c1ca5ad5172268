namespace Zelk.Framework;

/// <summary>
/// Another program may hold the file for longer than anybody waits at a start. The game goes on with the version before, and
/// what the file says comes in as soon as it can be read: until then nothing is written over it.
/// </summary>
public abstract partial class BaseSaveDataFile
{
    private const double SecondsBetweenAttempts = 1.0;

    /// <summary>What nobody can read for so long is damaged.</summary>
    private const int MostAttempts = 30;

    private int _attemptsLeft;
    private double _nextAttemptAt;

    /// <summary>Joins what the file says with what is known by now; false, and all as it was, when it does not fit.</summary>
    protected virtual bool CatchUp(string json)
    {
        // What the player has changed since goes over it, and it becomes the version before.
        if (IsDirty) return true;
        if (!OverrideFromJson(json)) return false;
        FinishReading();
        return true;
    }

    /// <returns>Whether the file may be written.</returns>
    /// <param name="isLast">There may be no later attempt.</param>
    private bool CatchUpReading(bool isLast)
    {
        if (_attemptsLeft == 0) return true;
        if (!isLast && Clock.UnscaledNow < _nextAttemptAt) return false;
        _nextAttemptAt = Clock.UnscaledNow + SecondsBetweenAttempts;
        try
        {
            _isDamaged = !CatchUp(SafeFile.Read(FilePath, isLast ? SafeFile.ReadPatience : default));
            IsDataReady |= !_isDamaged;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (!isLast && --_attemptsLeft > 0) return false;
            Log.Exception(e, $"reading {FilePath}");
            _isDamaged = true;
        }
        _attemptsLeft = 0;
        HasFailedToRead = !IsDataReady && _isDamaged;
        if (HasFailedToRead) OnLost();
        return true;
    }
}
