namespace Zelk.Tests.Gameplay;

/// <summary>
/// Somebody between a first try and mastery: picks wrong colours, most of all when notes come fast, strikes late and unevenly,
/// forgets beats, gives up spins and turns slowly. All of it fades with skill.
/// </summary>
/// <param name="skill">From 0 to 1.</param>
/// <param name="late">Milliseconds that strokes come late without any skill.</param>
internal sealed class LearningPlayer : ScriptedPlayer.WithMouse
{
    private const double EasyNotesPerSecond = 2.0, MostSlip = 145.0;

    private readonly int _seed;
    private readonly double _wrong, _spread, _forgotten, _givenUp;
    private readonly float _fastestTurn;

    public LearningPlayer(TestHost host, double skill, int late, int seed) : base(host)
    {
        Late = TrackTick.FromMilliseconds((long)(late * (1.0 - skill)));
        _seed = seed;
        (_wrong, _spread, _forgotten, _givenUp) = (Fade(0.16, 0.002), Fade(40.0, 12.0), Fade(0.25, 0.003), Fade(0.6, 0.006));
        _fastestTurn = (float)(280.0 + (900.0 - 280.0) * skill);

        double Fade(double first, double last) => first * Math.Pow(last / first, skill);
    }

    protected override TrackTick GetSlip(int noteIndex)
    {
        var (dice, note) = (Dice(noteIndex), Track.PlayStates[Player].NoteData!.GetNote(noteIndex));
        if (note.IsDrumHit && dice.NextDouble() < _forgotten) return TrackTick.FromMilliseconds(1_000_000);
        // Four of them are nearly a normal distribution.
        var error = (dice.NextDouble() + dice.NextDouble() + dice.NextDouble() + dice.NextDouble() - 2.0) * Math.Sqrt(3.0);
        return TrackTick.FromMilliseconds((long)Math.Clamp(error * _spread, -MostSlip, MostSlip));
    }

    protected override float GetStray(int noteIndex)
    {
        var notes = Track.PlayStates[Player].NoteData!;
        var tick = notes.GetNote(noteIndex).tick;
        var inSecond = notes.GetLastNoteIndexBeforeTick(tick + TrackTick.OneSecond / 2) - notes.GetLastNoteIndexBeforeTick(tick - TrackTick.OneSecond / 2);
        return Dice(~noteIndex).NextDouble() < _wrong * Math.Max(inSecond / EasyNotesPerSecond, 1.0) ? Zelk.Gameplay.Wheel.ColorAngle : 0f;
    }

    protected override void TurnBy(float distance, float seconds) => base.TurnBy(Math.Clamp(distance, -_fastestTurn * seconds, _fastestTurn * seconds), seconds);

    protected override void Flick(int direction, float seconds)
    {
        var play = Track.PlayStates[Player];
        if (Dice(-1000 - play.NoteData!.GetLastNoteIndexBeforeTick(play.CurrentTrackTick)).NextDouble() < _givenUp) TurnBy(0f, seconds);
        else base.Flick(direction, seconds);
    }

    /// <summary>Asked for several times, so it hangs on the note alone.</summary>
    private Random Dice(int noteIndex) => new(_seed * 100_003 + noteIndex);
}
