using Zelk.Tests.Input;

namespace Zelk.Tests.Gameplay;

/// <summary>
/// Reads the chart and does what it asks for, at the right moment or a little late, with the devices it has.
/// </summary>
internal abstract class ScriptedPlayer
{
    private const float FastestTurn = 900f;
    private const float CloseEnough = 2.5f;
    private const float FlickLength = 0.05f;
    private const float ScratchWidth = 45f;
    private static readonly TrackTick RestAfterScratch = TrackTick.FromMilliseconds(100);
    private static readonly TrackTick MostEarly = TrackTick.FromMilliseconds(150);
    private static readonly TrackTick RestBeforeFlick = TrackTick.FromMilliseconds(40);

    private TrackTick _last = TrackTick.MinValue;
    private TrackTick _wheelHeldUntil, _drumHeldUntil;

    /// <summary>Taps come so much after their notes.</summary>
    public TrackTick Late { get; init; }

    /// <summary>Holds end so much after they should.</summary>
    public TrackTick LetsGoLate { get; init; }

    /// <summary>The devices tell when a button went down or up. Else it counts from the frame that sees it.</summary>
    public bool TellsTime { get; init; }

    /// <summary>Whose wheel it is.</summary>
    public int Player { get; init; }

    public void Act(PlayState play, TrackTick now, float seconds)
    {
        var notes = play.NoteData!;
        if (_last == TrackTick.MinValue || now < _last) _last = _wheelHeldUntil = _drumHeldUntil = now - 1;
        var frameAt = Clock.RealNow + seconds;
        Tell(_wheelHeldUntil);
        if (now >= _wheelHeldUntil) Wheel(false);
        Tell(_drumHeldUntil);
        if (now >= _drumHeldUntil) Drum(false);
        for (var i = Math.Max(notes.GetLastNoteIndexBeforeTick(_last - Late) - 8, 0); i < notes.noteCount; i++)
        {
            if (notes.GetNote(i).tick + Late > now + MostEarly) break;
            var tick = notes.GetNote(i).tick + Late + GetSlip(i);
            if (tick > now || tick <= _last) continue;
            Tell(tick);
            Hit(notes, i, now);
        }
        InputDevices.ReportedAt = null;
        Turn(play, notes, now, seconds);
        _last = now;

        void Tell(TrackTick tick)
        {
            if (TellsTime) InputDevices.ReportedAt = frameAt - (now - tick).ToSeconds();
        }
    }

    /// <summary>How far from where it should be this stroke comes.</summary>
    protected virtual TrackTick GetSlip(int noteIndex) => TrackTick.Zero;

    /// <summary>How far from where it should be the wheel stands for this note, in degrees.</summary>
    protected virtual float GetStray(int noteIndex) => 0f;

    protected abstract void Wheel(bool isDown);

    protected abstract void Drum(bool isDown);

    /// <summary>Brings the wheel nearer to where it should be, as fast as the device can.</summary>
    protected abstract void TurnBy(float distance, float seconds);

    /// <summary>Starts a spin.</summary>
    protected abstract void Flick(int direction, float seconds);

    private void Hit(PlayableNoteData notes, int noteIndex, TrackTick now)
    {
        var note = notes.GetNote(noteIndex);
        var end = notes.SustainedNotes.GetSectionForExactNote(noteIndex)?.TickRange.max + LetsGoLate ?? now + 1;
        if (note.IsColoredNoteToHit || note.IsFreestyleSection)
        {
            Wheel(false);
            Wheel(true);
            _wheelHeldUntil = end;
        }
        if (!note.IsDrumHit) return;
        Drum(false);
        Drum(true);
        _drumHeldUntil = end;
    }

    private void Turn(PlayState play, PlayableNoteData notes, TrackTick now, float seconds)
    {
        // The note that ends a scratch wants its colour.
        if (notes.GetSectionContainingTick<ScratchSection>(now) is { } scratch &&
            scratch.TickRange.max - now > RestAfterScratch)
        {
            TurnBy((int)(now.ToSeconds() * 10) % 2 == 0 ? ScratchWidth : -ScratchWidth, seconds);
            return;
        }
        var next = notes.GetNextNoteIndexOfType(notes.GetLastNoteIndexBeforeTick(now), NoteType.SpinStart);
        var isAboutToSpin = next >= 0 && notes.GetNote(next).tick - now < RestBeforeFlick;
        if (notes.GetSectionForTick<SpinnerSection>(now) is { } spin && now < spin.TickRange.max && !isAboutToSpin)
        {
            if ((now - spin.TickRange.min).ToSeconds() < FlickLength) Flick(spin.direction, seconds);
            else TurnBy(0, seconds);
            return;
        }
        // A spin ends with the wheel in front of the next note: who turned now would turn it away.
        if (play.wheelState.IsSpinning && !isAboutToSpin)
        {
            TurnBy(0, seconds);
            return;
        }
        var turn = Zelk.Gameplay.Wheel.WrapToColorCycle(GetGoal(play, notes, now) - play.wheelState.currentAngle);
        TurnBy(isAboutToSpin ? 0 : turn, seconds);
    }

    private float GetGoal(PlayState play, PlayableNoteData notes, TrackTick now)
    {
        if (notes.GetSectionForTick<FreestyleSection>(now - Late) is { } hold && now - Late < hold.TickRange.max)
            return Zelk.Gameplay.Wheel.GetAngleOfColumn(hold.GetMinMaxColumnForTick(now, false).center)
                - Zelk.Gameplay.Wheel.GetSlotCenter(hold.color);
        var next = notes.GetLastNoteIndexBeforeTick(_last - Late);
        // A note that passes in this frame is still judged by where the wheel is at its end.
        next = notes.GetNextPlayableNoteThatHasColorAfterIndex(next);
        return next < notes.noteCount
            ? Zelk.Gameplay.Wheel.GetDesiredWheelAngleForNote(play, next) + GetStray(next)
            : play.wheelState.currentAngle;
    }

    public class WithMouse(TestHost host) : ScriptedPlayer
    {
        public WithMouse(InputRig rig) : this(rig.Host)
        {
        }

        public int DrumButton { get; init; } = 1;

        protected override void Wheel(bool isDown) => Press(0, isDown);

        protected override void Drum(bool isDown) => Press(DrumButton, isDown);

        protected override void TurnBy(float distance, float seconds) =>
            Move(Math.Clamp(distance, -FastestTurn * seconds, FastestTurn * seconds));

        protected override void Flick(int direction, float seconds) => Move(FastestTurn * seconds * direction);

        private void Move(float degrees) => host.Mouse.Report(host.Mouse.Position, new(-degrees, 0));

        private void Press(int button, bool isDown)
        {
            if (isDown) host.Mouse.Buttons[button].Press();
            else host.Mouse.Buttons[button].Release();
        }
    }

    public sealed class WithKeyboard(TestHost host) : ScriptedPlayer
    {
        public WithKeyboard(InputRig rig) : this(rig.Host)
        {
        }

        public KeyCode DrumKey { get; init; } = KeyCode.F;

        protected override void Wheel(bool isDown) => Press(KeyCode.J, isDown);

        protected override void Drum(bool isDown) => Press(DrumKey, isDown);

        protected override void TurnBy(float distance, float seconds)
        {
            Press(KeyCode.LeftArrow, distance > CloseEnough);
            Press(KeyCode.RightArrow, distance < -CloseEnough);
        }

        protected override void Flick(int direction, float seconds) => TurnBy(direction * FastestTurn, seconds);

        private void Press(KeyCode key, bool isDown)
        {
            if (isDown) host.Keyboard.Press(key);
            else host.Keyboard.Release(key);
        }
    }

    public sealed class WithGamepad(Gamepad pad) : ScriptedPlayer
    {
        public ButtonControl DrumButton { get; init; } = pad.RightShoulder;

        protected override void Wheel(bool isDown) => Press(pad.South, isDown);

        protected override void Drum(bool isDown) => Press(DrumButton, isDown);

        protected override void TurnBy(float distance, float seconds) =>
            pad.LeftStick.Report(new(MathF.Abs(distance) > CloseEnough ? -MathF.Sign(distance) : 0, 0));

        protected override void Flick(int direction, float seconds) => TurnBy(direction * FastestTurn, seconds);

        private static void Press(ButtonControl button, bool isDown)
        {
            if (isDown) button.Press();
            else button.Release();
        }
    }
}
