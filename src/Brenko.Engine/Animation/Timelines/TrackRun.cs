namespace Brenko.Engine;

/// <summary>A track that is tied to the object that it drives.</summary>
internal abstract class TrackRun
{
    /// <summary>Shows this time.</summary>
    public abstract void Evaluate(double time);

    /// <summary>Playing has gone from the one time to the other.</summary>
    public virtual void Pass(double after, double upTo) { }
}
