/*
 * Tells the maker of a song what to do next, from the state of the clip and the tapped tempo.
 * ShowNextStep lights the music control while the default music is in place, then shows either a
 * loading error or the step that FindNextStep picks.
 */
namespace Zelk.Editor;

/// <summary>Leads through a new song until it has notes: its music, its tempo, its first beat.</summary>
public sealed partial class ClipInfoEditorPanel
{
    /// <summary>The keys come here first.</summary>
    public Selectable? FirstControl => musicLight is { ActiveSelf: true } ? audioClipCombinedInput.Alive()?.fileTextField.Alive()?.textField : tapBPM;

    /// <summary>
    /// A song with no loaded charts counts as one without notes, too.
    /// </summary>
    private bool IsSongWithoutNotes =>
        CurrentTrackInfo is { IsCustom: true } && !GetLoadedCharts().Any(static chart => chart.NoteCount > 0);

    private void ShowNextStep(TrackEditorGUI trackEditor)
    {
        if (Clip is not { clipAssetReference: { } music } clip) return;
        var isMusicPicked = !AssetReference.Equals(music, TrackListSystem.Settings?.defaultCustomAudioClip);
        musicLight.SetActiveIfNeeded(!isMusicPicked);
        if (!nextStep.IsAlive()) return;
        // A loading error comes before the steps, even for a song that has notes.
        nextStep.StringParam1 = music.HasError ? SdfText.Plain(music.AssetName) : "";
        nextStep.TranslationReference = music.HasError ? Strings.Own_MusicMissing : FindNextStep(clip, isMusicPicked, trackEditor.bpmTapper.AverageBPM);
    }

    private TranslationReference? FindNextStep(ClipInfo clip, bool isMusicPicked, double tappedTempo)
    {
        if (!IsSongWithoutNotes) return null;
        if (!isMusicPicked) return audioClipCombinedInput is { HasFiles: false } ? Strings.Timing_StepFolder : Strings.Timing_StepMusic;
        // One sign is enough: a typed tempo, markers other than a single default one, or taps that
        // agree in whole numbers, such as 119.7 with a marker of 120.
        var isTempoKnown = _clipOfTypedTempo == clip || clip.bpmMarkers is not [{ beatLength: CustomSongs.DefaultBeatLength }] ||
            tappedTempo.RoundToInt() == clip.bpmMarkers[0].BPM.RoundToInt();
        return isTempoKnown ? Strings.Timing_StepFirstBeat : Strings.Timing_StepTempo;
    }
}
