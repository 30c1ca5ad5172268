namespace Zelk.Rendering;

/// <summary>
/// While a hold is held, sparks and a trail follow the part of the rim that it covers, and more sparks rise from both
/// edges of what is still to come.
/// </summary>
public sealed partial class HoldNoteEdgeStrips : Component
{
    private static readonly TrackTick FadesBeforeEnd = TrackTick.FromMilliseconds(100);

    /// <summary>What rises from the first edge; the others have copies of it.</summary>
    public ParticleSystem? system;

    /// <summary>Sparks a second from one edge of a hold that reaches to the horizon.</summary>
    public float rateOverTime = 350f;

    [NotStored] private readonly ColoredStrip _noteAStrips = new(), _noteBStrips = new();

    /// <summary>Makes the edges, once. The rim needs nothing but the wheel's own effects.</summary>
    public void Initialise()
    {
        if (!system.IsAlive() || _noteAStrips.Min.Sparks.IsAlive()) return;
        foreach (var strip in (ReadOnlySpan<Strip>)[_noteAStrips.Max, _noteBStrips.Min, _noteBStrips.Max])
            strip.Initialise(SceneObject.Instantiate(system, system.Transform.Parent));
        _noteAStrips.Min.Initialise(system);
    }

    public void SetupForPlayState(PlayState playState)
    {
        var isShown = playState.PreviewState != PreviewState.Preview || playState.KeepConstantSplinePosition;
        _noteAStrips.ShowTrail(isShown);
        _noteBStrips.ShowTrail(isShown);
    }

    public void UpdateColors(WheelVisuals wheelVisuals, ref ObjectNameCache names, int colorProfile)
    {
        _noteAStrips.UpdateColors(ref names, NoteColorType.NoteA, colorProfile);
        _noteBStrips.UpdateColors(ref names, NoteColorType.NoteB, colorProfile);
        _noteAStrips.AssignWheelSystems(wheelVisuals.HoldSustainParticles[1], NoteColorType.NoteA, colorProfile);
        _noteBStrips.AssignWheelSystems(wheelVisuals.HoldSustainParticles[0], NoteColorType.NoteB, colorProfile);
    }

    /// <summary>Once a frame.</summary>
    public void UpdateStrips(PlayState playState)
    {
        if (playState is not { NoteData: { } noteData, WheelVisuals: { } visuals }) return;
        var hold = noteData.GetSectionContainingTick<FreestyleSection>(playState.CurrentTrackTick);
        var (active, idle) = hold is { color: 1 } ? (_noteAStrips, _noteBStrips) : (_noteBStrips, _noteAStrips);
        var strength = 0f;
        if (hold is { } section && playState.ScoreState.GetSustainState(section.FirstNoteIndex).IsSustained)
        {
            var window = GetWindow(playState, section);
            strength = ((float)(long)window.Length / (long)playState.LeadInTicks).Clamp01();
            if (strength > 0f) active.AllignPoints(playState, section, window);
        }
        active.SetParticleScale(visuals.Particles, strength * rateOverTime);
        idle.SetParticleScale(visuals.Particles, 0f);
    }

    public void Clear()
    {
        _noteAStrips.Clear();
        _noteBStrips.Clear();
    }

    /// <summary>What of the hold is in sight. One that isn't released fades a little early.</summary>
    private static TrackTickRange GetWindow(PlayState playState, in FreestyleSection section)
    {
        var (now, range) = (playState.CurrentTrackTick, section.TickRange);
        var end = section.endType == FreestyleSection.EndType.FadeOff ? range.max - FadesBeforeEnd : range.max;
        return new TrackTickRange(now.Max(range.min), (now + playState.LeadInTicks).Min(end));
    }
}
