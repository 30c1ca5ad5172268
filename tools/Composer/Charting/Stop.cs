namespace Composer.Charting;

/// <summary>A place to which the wheel must come: a note, or the end of one that is held.</summary>
public sealed class Stop(Moment moment, double time)
{
    public readonly Moment Moment = moment;
    public readonly double Time = time;

    /// <summary>The note that is held until here.</summary>
    public Stop? Start { get; init; }

    /// <summary>The wheel was let go before: the hand comes from anywhere.</summary>
    public bool IsFresh { get; init; }

    /// <summary>Where the note sounds, from -3 for the lowest to 3.</summary>
    public double Height { get; init; }

    /// <summary>It lies here and nowhere else.</summary>
    public bool IsFixed { get; set; }

    public Place Place { get; set; }
}
