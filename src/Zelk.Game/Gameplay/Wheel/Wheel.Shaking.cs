/*
 * Looks for quick turns back and forth in a list of recent frames kept on the wheel's state.
 * DetectWheelShake adds the newest frame at the end, takes from the notes ahead how long a swing
 * may last, and has CountSwings test each rule that applies. A rule that is met leaves its power,
 * time and cooldown on the wheel. Forget then drops the oldest frames. UpdateWheel calls this
 * last, when the wheel has made its move for the frame.
 */
namespace Zelk.Gameplay;

/// <summary>
/// A wheel that is rocked back and forth shows every colour in turn and would catch every note. Who rocks it faster
/// than the notes ask for hits nothing for a moment.
/// </summary>
public static partial class Wheel
{
    private const float ShortestMemory = 4f;
    /// <summary>
    /// Above zero, because the swing angle is divided by this speed when no note asks for more.
    /// </summary>
    private const float SlowestChart = 0.1f;
    private const float TooFastToTell = 100_000f;

    private static void DetectWheelShake(PlayState playState)
    {
        var wheel = playState.wheelState;
        if (wheel.deltaTime <= 0f || playState is not { NoteData: { } noteData, TrackData: not null }) return;
        wheel.wheelFrameBuffer.Add(new WheelFrame(wheel.AngleChange, wheel.deltaTime));

        var settings = GameplayInputSettings.Instance;
        var isHardest = playState.CurrentDifficulty is TrackData.DifficultyType.Zu or TrackData.DifficultyType.ZiriZu;
        var fastestTurn = isHardest ? TooFastToTell : GetFastestTurn(playState, noteData);
        // The seconds the chart itself would need for one swing: 30 degrees at 90 degrees per
        // second give a third of a second. A slower swing may be honest play and does not count.
        var swingOfChart = settings.shakeWheelRotationAngle / fastestTurn;
        float memory = ShortestMemory, cooldown = 0f;
        foreach (ref readonly var rule in settings.shakeWheelSettingsList.AsSpan())
        {
            if ((wheel.shakeWheelState & rule.enabledInState) != rule.enabledInState) continue;
            var longestSwing = Math.Min(rule.intervalBetweenRotationSpeedChange, swingOfChart);
            // Twice the time that the needed swings can take, so no frame is dropped while a rule
            // may still need it. Four swings of 0.25 s ask for 2 s, which ShortestMemory raises to
            // 4.
            memory = Math.Max(memory, 2f * rule.intervalsNeeded * longestSwing);
            var swings = CountSwings(
                wheel, settings.shakeWheelRotationAngle, longestSwing, out var age, out var power);
            if (swings < rule.intervalsNeeded)
                continue;
            wheel.lastShakePower = power;
            wheel.lastShookAtTime = wheel.time - age;
            cooldown = Math.Max(cooldown, longestSwing);
        }
        if (cooldown > 0f) wheel.shakeCooldown = cooldown;
        Forget(wheel.wheelFrameBuffer, memory);
    }

    /// <summary>Degrees per second: how fast the notes around now make the wheel turn, with room to spare.</summary>
    private static float GetFastestTurn(PlayState playState, PlayableNoteData noteData)
    {
        const float RoomToSpare = 3f;
        var speed = SlowestChart;
        var tick = playState.CurrentTrackTick;
        var until = tick + TrackTick.OneSecond / 2;
        var previous = Math.Max(
            noteData.GetNextNoteThatHasColorAfterIndex(noteData.GetLastNoteIndexBeforeTick(tick) + 1, -1, -1, -1), 0);
        while (true)
        {
            var next = noteData.GetNextNoteThatHasColorAfterIndex(previous, 1, -1, -1);
            if (next >= noteData.noteCount || noteData.GetNote(next).tick > until) return speed;
            var seconds = (noteData.GetNote(next).tick - noteData.GetNote(previous).tick).ToSecondsFloat();
            // Colours repeat, so the shorter way round is taken: 20 degrees on a cycle of 30
            // become -10.
            var turn = WrapToColorCycle(GetColorPosition(next) - GetColorPosition(previous));
            // Notes of the same moment have no time between them and say nothing about speed. A
            // turn of 15 degrees in 0.25 s counts as 60 * 3 = 180.
            if (seconds > 0f) speed = Math.Max(speed, MathF.Abs(turn / seconds) * RoomToSpare);
            previous = next;
        }

        float GetColorPosition(int note) =>
            noteData.GetNoteColorIndex(note) * ColorAngle + playState.GetCenterAngleOfNote(note);
    }

    /// <summary>Counts backward how often the wheel was turned back after at least so many degrees.</summary>
    /// <param name="age">How long ago the latest turn back was.</param>
    private static int CountSwings(
        WheelState wheel, float swingAngle, float longestSwing, out float age, out float power)
    {
        var frames = wheel.wheelFrameBuffer;
        age = power = 0f;
        if (frames.Count == 0) return 0;
        var count = 0;
        var direction = DirectionOf(frames[^1]);
        float degrees = 0f, seconds = 0f, total = 0f;
        for (var i = frames.Count - 2; i >= 0 && wheel.time - total > wheel.ignoreShakesBeforeTime; i--)
        {
            var frame = frames[i];
            var before = seconds;
            seconds += frame.deltaTime;
            degrees += MathF.Abs(frame.angleChange);
            // Degrees add up whatever their direction, and a turn back counts once they suffice.
            // For a swing of 30 and turns of -20, 20, 20, 20, the walk back gathers 20, 40, then
            // 60 at the first frame that differs: one swing with a power of 2.
            if (degrees >= swingAngle && DirectionOf(frame) != direction)
            {
                if (count++ == 0) (age, power) = (before, degrees / swingAngle);
                degrees = seconds = 0f;
                direction = DirectionOf(frame);
            }
            // One swing that takes too long ends the count, so the swings must follow each other
            // up to now.
            if (seconds > longestSwing) break;
            total += frame.deltaTime;
        }
        return count;

        static int DirectionOf(WheelFrame frame) => frame.angleChange >= 0f ? 1 : -1;
    }

    private static void Forget(List<WheelFrame> frames, float memory)
    {
        var seconds = 0f;
        for (var i = frames.Count - 1; i > 0; i--)
        {
            seconds += frames[i].deltaTime;
            if (seconds <= memory) continue;
            frames.RemoveRange(0, i);
            return;
        }
    }
}
