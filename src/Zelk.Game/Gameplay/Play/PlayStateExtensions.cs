namespace Zelk.Gameplay;

/// <summary>Questions that drawing, sound, menus and play ask of a play that may not be there.</summary>
public static partial class PlayStateExtensions
{
    /// <summary>The short name of a full combo; empty for none.</summary>
    public static string GetTranslatedComboAbbreviation(this FullComboState comboState) => comboState switch
    {
        FullComboState.None => "",
        FullComboState.Perfect or FullComboState.PerfectPlus =>
            new TranslationReference("FullComboAbbreviation_Perfect").Translation,
        _ => new TranslationReference("FullComboFC").Translation,
    };

    public static bool IsMusicPlaying(this PlayState? playState) => (playState?.PlaybackHandle).IsMusicPlaying();

    public static void SetIsMusicPlaying(this PlayState? playState, bool play) =>
        (playState?.PlaybackHandle).SetIsMusicPlaying(play);

    /// <summary>In seconds.</summary>
    public static double GetMusicTime(this PlayState? playState) => (playState?.PlaybackHandle).GetCurrentTime();

    /// <summary>
    /// Whether beats can come now: else the drum is not shown, and the whole screen takes touches for the wheel.
    /// </summary>
    public static bool HasBeatsForActiveSection(this PlayState? playState) =>
        playState is { TrackData: { } track } && playState.PreviewState != PreviewState.InputTest &&
        track.GetTrackDataSectionForTick(playState.CurrentTrackTick).hasBeats;

    /// <summary>Seconds as a position in sound, halves to the even one.</summary>
    public static int ToAudioSample(double time) => (time * TrackPlaybackSystem.OutputFrequency).RoundToInt();

    /// <summary>Notes may tick as they come.</summary>
    public static bool AllowNoteTicks(this PlayState? playState) =>
        playState is { Completed: false, IsPreview: false, Settings.PlayNoteTickSFX: true };
}
