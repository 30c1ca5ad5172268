namespace Zelk.Gameplay;

/// <summary>
/// How the wheel and the display answer what happens. Each call does nothing for a play without a picture.
/// </summary>
public static partial class Wheel
{
    /// <summary>Once a frame, after judging: moves the drawn wheel after the played one.</summary>
    public static void UpdateWheelVisuals(PlayState playState)
    {
        if (!playState.WheelVisuals.IsAlive()) playState.wheelState.visualAngle = playState.wheelState.currentAngle;
    }

    public static void SetBeatState(PlayState playState, BeatAnimationState state)
    {
        if (playState.WheelVisuals.IsAlive()) playState.wheelState.beatAnimState = state;
    }

    /// <summary>A press of the drum that hit nothing.</summary>
    public static void OnUnnecessaryBeat(PlayState playState)
    {
    }

    public static void OnNoteTapped(PlayState playState)
    {
    }

    public static void OnBeatStarted(PlayState playState)
    {
    }

    public static void OnSuccessfulBeat(PlayState playState)
    {
    }

    public static void OnSpinStarted(PlayState playState, int direction)
    {
    }

    public static void OnFailure(PlayState playState)
    {
    }
}
