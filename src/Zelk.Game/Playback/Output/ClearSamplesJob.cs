namespace GameSystems.TrackPlayback;

/// <summary>Makes an output chunk silent, before anything is added to it.</summary>
internal struct ClearSamplesJob : IJob
{
    public TrackOutputStream.OutputSlot Output;

    public readonly void Run()
    {
        if (Output.IsWanted) Output.Floats.Clear();
    }
}
