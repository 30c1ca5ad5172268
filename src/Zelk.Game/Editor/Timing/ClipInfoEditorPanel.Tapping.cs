namespace Zelk.Editor;

/// <summary>How fast is the song? The player taps along and reads the tempo; the metronome shows whether it fits.</summary>
public sealed partial class ClipInfoEditorPanel
{
    private static readonly Color MetronomeOff = new(0.5f, 0.5f, 0.5f);

    [NotStored] private double _shownTempo = double.NaN;
    [NotStored] private bool _hasMetronome;

    /// <summary>The tempo is that of the hand: the frame hears of a tap a little later, and each time by another bit.</summary>
    private void HandleTapBPM() => Editor?.bpmTapper.Tap(Clock.UnscaledNow - Math.Max(
        MouseWrapper.GetButton(0)?.WentUpBefore ?? 0f, InputMapping.LastControllerInput?.GetKeyDownBefore(ZelkCommands.Submit) ?? 0f));

    private void HandleResetBPMTap() => Editor?.bpmTapper.Clear();

    /// <summary>The whole number, which is the one that people read. Hardly any music is in between.</summary>
    private void HandleUseTappedBPM()
    {
        if (Editor is not { bpmTapper.AverageBPM: > 0 and var bpm }) return;
        ChangeSelectedTempo(bpm.RoundToInt());
        SelectBPMMarker(currentlySelectedBPMMarkerIndex);
        if (IsSongWithoutNotes) LeadToMarker();
    }

    /// <summary>Whoever makes a new song puts the marker onto the first beat now, and has tapped along far from there.</summary>
    private void LeadToMarker()
    {
        Editor?.StopClipInfoPlaying();
        Editor?.SetClipInfoTime(GetBPMMarker(currentlySelectedBPMMarkerIndex).clipTime, false);
    }

    private void ShowTappedTempo(double bpm)
    {
        if (!Utils.UpdateValue(ref _shownTempo, bpm)) return;
        if (averageBPMField.IsAlive()) averageBPMField.Text = bpm.ToString("0.00");
        if (roundedBPMField.IsAlive()) roundedBPMField.Text = bpm.RoundToInt().ToString();
        if (useTappedBPM.IsAlive()) useTappedBPM.Interactable = bpm > 0;
    }

    private void HandleMetronome()
    {
        Editor?.ToggleClapNotes();
        UpdateMetronomeColor();
    }

    /// <summary>The key for it works, too.</summary>
    private void FollowMetronome(TrackEditorGUI trackEditor)
    {
        if (Utils.UpdateValue(ref _hasMetronome, trackEditor.EnableClapNotes)) MixClipAnew();
    }

    private void UpdateMetronomeColor()
    {
        if (metronomeIcon.IsAlive()) metronomeIcon.Color = Editor?.EnableClapNotes == true ? Color.White : MetronomeOff;
    }
}
