/*
 * Fills the info panel, the legend and the hints of the editor from frameInfo and editorMode. The
 * info panel is placed anew in every frame, between StartPlacingText and EndPlacingText, while
 * KeptText spares it from formatting unchanged numbers. The legend is laid out only when the state
 * it was written for differs from the present one. Buttons reach the editor through Instance,
 * since their lambdas capture nothing.
 */
namespace Zelk.Editor;

/// <summary>What the panels beside the track say.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>A number as all of the editor writes it.</summary>
    private const string NumberFormat = "0.00";

    private static readonly Func<double, string> WriteNumber = static number => number.ToString(NumberFormat);

    /// <summary>
    /// Each remembers a single value, so every number shown needs its own. Two numbers sharing one
    /// would push each other out and be formatted in every frame.
    /// </summary>
    private readonly KeptText<double> _timeText = new(WriteNumber), _beatText = new(WriteNumber), _speedText = new(WriteNumber);
    private readonly KeptText<IntRange> _previewLoopText = new(static bars => $"{bars.min}, {bars.max}");

    /// <summary>What the legend was written for.</summary>
    [NotStored] private ((SupportedLanguage, int) Bindings, EditorMode Mode, bool HasNotes)? _keyBindingsLayedOutForState;

    // Called in every frame: what its buttons do stands in lambdas without captures, which are made only once.
    private void UpdateTrackInfoDetailsPanel()
    {
        if (InfoPanel.Alive() is not { } panel || frameInfo.trackData is not { } track) return;
        ShowTimeAndBeat(panel, track);
        panel.StartPlacingText();
        // In other modes the placing still starts and ends, with no rows in between.
        if (IsTrackDataMode)
        {
            AddModeButtons(panel);
            AddValues(panel, track);
            panel.AddSpacing();
            AddActions(panel, track);
            panel.ShowLyrics(editorMode == EditorMode.LyricEditor, GetLyricsText(track));
            panel.AddSpacing();
        }
        panel.EndPlacingText(this);
    }

    /// <summary>In tracks of several parts also within the part.</summary>
    private void ShowTimeAndBeat(TrackEditorInfoPanel panel, PlayableTrackData track)
    {
        var now = frameInfo.currentTimeWithLatency;
        var beat = track.GetBeatAtTime(now).AsDouble;
        // Time counts from lead.Time and beats from the beat at bar lead.Bars. With a lead of 2 s,
        // 12.5 s reads 10.50, and 1 s reads -1.00.
        var lead = track.LeadOfMusic;
        var (time, beats) = (_timeText.Of(now - lead.Time), _beatText.Of(beat - track.GetBeatAtTime(track.GetTimeAtBar(lead.Bars)).AsDouble));
        // A part that starts at tick 0 gets no brackets. The number in them counts from the start
        // of the part and leaves the lead aside: at 12.5 s, in a part that starts at 8 s, it is
        // 4.50.
        if (track.GetTrackDataSectionForTick(frameInfo.currentTick).StartTick is { value: > 0 } start)
        {
            time += $" ({now - start.ToSeconds():0.00})";
            beats += $" ({beat - track.GetBeatAtTime(start.ToSecondsFloat()).AsDouble:0.00})";
        }
        if (panel.currentTimeValueText is { IsActiveAndEnabled: true } timeText) timeText.Text = time;
        if (panel.currentBeatValueText is { IsActiveAndEnabled: true } beatText) beatText.Text = beats;
    }

    private void AddModeButtons(TrackEditorInfoPanel panel)
    {
        // A mode gets no button while it is the current one, so the number of rows differs between
        // modes. The button for clip info is the exception and is there in all of them.
        var mode = editorMode;
        panel.AddButton(Strings.EditorMode_ClipInfoEditor, static () => Instance?.OnEditClipInfoPressed());
        if (mode != EditorMode.NoteEditor) panel.AddButton(Strings.EditorMode_NoteEditor, static () => Instance?.OnEditNotesPressed());
        if (mode != EditorMode.TrackTurnEditor) panel.AddButton(Strings.EditorMode_TrackTurnEditor, static () => Instance?.OnEditTrackTurnsPressed());
        if (mode != EditorMode.LyricEditor) panel.AddButton(Strings.EditorMode_LyricEditor, static () => Instance?.OnEditLyricsPressed());
        if (mode != EditorMode.ClipSectionEditor && AllowedEditorModes.Contains(EditorMode.ClipSectionEditor))
            panel.AddButton(Strings.TranslationForEnum(EditorMode.ClipSectionEditor), static () => Instance?.OnEditClipSectionsPressed());
    }

    private void AddValues(TrackEditorInfoPanel panel, PlayableTrackData track)
    {
        panel.AddText(Strings.TrackEditor_TrackDataHeading, track.Name);
        // Bars are shown without the lead: a loop from 10 to 14 with a lead of 2 reads "8, 12".
        // The player edits the text in that count, so EndPreviewLoopStart receives it without the
        // lead too.
        if (track.TrackDataList.GetFirstElementOrDefault() is { } chart)
            panel.AddModifiableText(
                Strings.PreviewLoop, _previewLoopText.Of(chart.previewLoopBars - track.LeadOfMusic.Bars), static text => Instance?.EndPreviewLoopStart(text));
        if (Strings.TranslationForEnum(editorMode) is { } mode) panel.AddText(Strings.TrackEditor_EditorMode, mode.Translation);
        panel.AddText(Strings.TrackEditor_PlaybackSpeed, _speedText.Of(frameInfo.basePitch));
        // The number of steps in a quarter note: 4 when Quantization is a quarter of QuarterNote.
        panel.AddTextButton(
            Strings.TrackEditor_SubdivisionCount, StringUtils.GetTextForNumberBelow1000((QuarterNote / Quantization).RoundToInt()),
            static () => Instance?.GoThroughSubdivisions());
        panel.AddToggleButton(Strings.TrackEditor_ClapNotes, EnableClapNotes, static () => Instance?.ToggleClapNotes());
        panel.AddToggleButton(
            Strings.TrackEditor_CursorTimelineSnapping, PlayerSettingsData.Instance is { EditorCursorTimelineSnappingValue: true },
            static () => Instance?.ToggleCursorTimelineSnapping());
    }

    private void AddActions(TrackEditorInfoPanel panel, PlayableTrackData track)
    {
        // Only a track set up for editing can be saved. The mark is set again in every frame and
        // so follows the unsaved changes without being told of them.
        if (track.Setup is { SetupParameters.editMode: true })
            panel.AddButton(Strings.TrackEditor_Save, static () => Instance?.SaveChanges())?.SetMark(track.HasUnsavedChanges());
        panel.AddButton(Strings.Command_ChangeDifficulty, static () => Instance?.ChangeDifficulty());
        if (HelpAddress != "") panel.AddButton(Strings.Help, static () => Instance?.ShowEditorHelp());
    }

    /// <summary>
    /// Reads the first clip info only, and gives an empty text while that is not loaded or has no
    /// lyrics.
    /// </summary>
    private static string GetLyricsText(PlayableTrackData track) =>
        track.GetIndividualClipInfoRefForIndex(0).TryGetLoadedAsset(out var clipInfo) ? clipInfo.lyrics?.fullLyricsString ?? "" : "";

    /// <summary>
    /// Needs no call to refresh: the info panel reads editorMode in every frame, and the legend
    /// compares it with the mode it was laid out for.
    /// </summary>
    private void OnEditClipSectionsPressed() => editorMode = EditorMode.ClipSectionEditor;

    private void UpdateLengendPanel()
    {
        // Stands before the early returns, so that the hint also goes away when the legend is
        // missing or has nothing new to write.
        nextSteps.Alive()?.SceneObject.SetActiveIfNeeded(editorMode == EditorMode.NoteEditor);
        if (!IsTrackDataMode || LegendPanel.Alive() is not { } panel) return;
        var hasNotes = frameInfo.noteData is { noteCount: > 0 };
        // All that the legend and the hint depend on must be part of this state, or they keep
        // their old text. Going from no notes to one writes them anew; going from one to two does
        // not. The state is stored only once a panel is there, so a panel that appears later still
        // gets its first layout.
        if (_keyBindingsLayedOutForState == (CurrentBindingsState, editorMode, hasNotes)) return;
        _keyBindingsLayedOutForState = (CurrentBindingsState, editorMode, hasNotes);
        panel.StartPlacingText();
        panel.AddBoundMappings(editorMode);
        panel.EndPlacingText();
        nextSteps.Alive()?.TextToAppend = hasNotes
            ? Strings.TrackEditor_NextSteps.Formated(
                // Who taps along means beats and halves of them. On the small steps of the beginning, notes would stay beside these.
                GetKeyName(ZelkCommands.DecreaseTimelineSubDiv), GetKeyName(ZelkCommands.EditorSelectAll), GetKeyName(ZelkCommands.EditorQuantize),
                // The song goes on where it stands, which is behind the notes that were just set.
                $"{GetKeyName(ZelkCommands.ReturnToCuePoint)}, {GetKeyName(ZelkCommands.ToggleEditor)}")
            : Strings.TrackEditor_FirstNotes.Formated(
                GetKeyName(ZelkCommands.EditorTogglePlayback), GetKeyName(ZelkCommands.AddMatchNoteColorA), GetKeyName(ZelkCommands.AddMatchNoteColorB));
    }

    /// <summary>Who tries their chart reads how to get back to it.</summary>
    private void UpdateTrackEditorExplanation()
    {
        if (trackEditorExplanation.Alive() is not { } explanation) return;
        var isShown = Track.IsPlaying && PlayState.Active is { SetupParameters.editMode: true };
        // Written before the object is switched on, so it never appears with an old key name.
        if (isShown) explanation.TextToAppend = " - " + GetKeyName(ZelkCommands.ToggleEditor);
        explanation.SceneObject.SetActiveIfNeeded(isShown);
    }

    /// <summary>Also for who has touched no key yet.</summary>
    private static string GetKeyName(ZelkCommands command) =>
        (KeyboardInputService.Instance?.DefaultController?.GetKeyHandles(ActionSets.Menu, command)).GetFirstElementOrDefault()?.GetName().TrimEnd() ?? "";
}
