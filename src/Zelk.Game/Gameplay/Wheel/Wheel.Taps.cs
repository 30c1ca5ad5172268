namespace Zelk.Gameplay;

public static partial class Wheel
{
    /// <summary>
    /// Both channels for taps, and when the player last used which kind of device, in the wheel's time.
    /// </summary>
    public struct InputState()
    {
        private const float LongAgo = -1000f;

        public BeatTapState drumTap;
        public BeatTapState wheelTap;
        public float timeLastUsedCursorInputMethod = LongAgo;
        public float timeLastUsedTouchInputMethod = LongAgo;
        public float timeLastUsedDirectTouchInputMethod = LongAgo;
        public float timeLastUsedNonCursorInputMethod = LongAgo;
    }

    /// <summary>One channel: a tap of this frame, which one note can use, and whether the input is held.</summary>
    public struct BeatTapState
    {
        public WheelInputState.TapInstance? tappedThisFrameWithOffset;
        public WheelInputState.TapInstance? usedTapWithOffset;
        public bool usedTapThisFrame;
        public int usedTapForNoteIndex;
        public bool isHeldDown;

        /// <summary>When the input was let go last, between frames.</summary>
        public TrackTick releasedAtTick;

        public readonly bool WasTappedThisFrame => tappedThisFrameWithOffset != null;

        public readonly bool HasUnusedTap => WasTappedThisFrame && !usedTapThisFrame;

        public void NewFrame(WheelInputState.TapInstance? tapWithOffset, bool isHeld, TrackTick releasedAt)
        {
            if (!isHeld && (isHeldDown || tapWithOffset != null)) releasedAtTick = releasedAt;
            usedTapThisFrame = false;
            tappedThisFrameWithOffset = tapWithOffset;
            isHeldDown = isHeld;
            if (tapWithOffset != null) usedTapWithOffset = null;
        }

        public void UseForNote(int noteIndex)
        {
            usedTapThisFrame = true;
            usedTapForNoteIndex = noteIndex;
            usedTapWithOffset = tappedThisFrameWithOffset;
        }

        /// <summary>Takes a tap that no note wanted, once. Answers its offset.</summary>
        public int? CheckAndUseTapFromThisFrame()
        {
            if (tappedThisFrameWithOffset is not { } tap || usedTapWithOffset != null) return null;
            usedTapWithOffset = tap;
            usedTapForNoteIndex = -1;
            return tap.offset;
        }
    }
}
