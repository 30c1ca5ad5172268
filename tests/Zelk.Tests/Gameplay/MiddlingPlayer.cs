namespace Zelk.Tests.Gameplay;

/// <summary>
/// Somebody who has played for some evenings: needs a moment to see where the next note lies, turns without haste and not
/// quite to the place, strikes early or late, most of all off the beat, and leaves out a stroke when much comes at once.
/// </summary>
internal sealed class MiddlingPlayer(TestHost host, int seed) : ScriptedPlayer.WithMouse(host)
{
    private const float SecondsToSee = 0.14f;

    /// <summary>Degrees a second.</summary>
    private const float FastestTurn = 90f;

    /// <summary>How much of the way that is left the hand goes in a second.</summary>
    private const float Eagerness = 14f;

    /// <summary>How far the hand strays, in degrees.</summary>
    private const float Stray = 7.5f;
    private const double Slip = 38, SlipOffBeat = 57, MostSlip = 140;

    /// <summary>So many notes a second come easily. Each more makes it likelier that a stroke is left out.</summary>
    private const int Ease = 4;
    private const double LeftOut = 0.02, LeftOutForEachMore = 0.025;

    private readonly Random _chance = new(seed);
    private float _stray, _wayLeft, _unseenFor;

    protected override TrackTick GetSlip(int noteIndex)
    {
        var play = Track.PlayStates[Player];
        var beat = play.TrackData!.GetBeatAtTime(play.NoteData!.GetNote(noteIndex).tick.ToSeconds()).offset;
        // Asked for several times, so it hangs on the note alone. Four dice are nearly a normal distribution.
        var dice = new Random(seed * 100_003 + noteIndex);
        var error = (dice.NextDouble() + dice.NextDouble() + dice.NextDouble() + dice.NextDouble() - 2) * Math.Sqrt(3);
        var slip = error * (beat is > 0.06f and < 0.94f ? SlipOffBeat : Slip);
        return TrackTick.FromMilliseconds((long)Math.Clamp(slip, -MostSlip, MostSlip));
    }

    protected override void Wheel(bool isDown)
    {
        if (!isDown || Strikes()) base.Wheel(isDown);
    }

    protected override void Drum(bool isDown)
    {
        if (!isDown || Strikes()) base.Drum(isDown);
    }

    protected override void TurnBy(float distance, float seconds)
    {
        var isNew = MathF.Abs(Zelk.Gameplay.Wheel.WrapToColorCycle(distance - _wayLeft)) > 1.5f;
        _unseenFor = isNew ? SecondsToSee : _unseenFor - seconds;
        _stray += ((float)(_chance.NextDouble() * 2 - 1) * Stray - _stray) * seconds * 5;
        var step = _unseenFor > 0 ? 0 : (distance + _stray) * MathF.Min(1, Eagerness * seconds);
        step = Math.Clamp(step, -FastestTurn * seconds, FastestTurn * seconds);
        _wayLeft = distance - step;
        base.TurnBy(step, seconds);
    }

    private bool Strikes()
    {
        var play = Track.PlayStates[Player];
        var now = play.CurrentTrackTick;
        var count = play.NoteData!.GetLastNoteIndexBeforeTick(now + TrackTick.FromMilliseconds(100))
            - play.NoteData.GetLastNoteIndexBeforeTick(now - TrackTick.FromMilliseconds(900));
        return _chance.NextDouble() > LeftOut + LeftOutForEachMore * Math.Max(0, count - Ease);
    }
}
