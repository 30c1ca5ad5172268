/*
 * Ties the one live editor to the play state and to undo and redo. SetInstance registers an editor
 * and Setup hides it; StartEditing shows it once there is a track, and StopEditing hides it again.
 * An undo or redo arrives through a static event and moves the track time, leaving selection and
 * cue alone.
 */
namespace Zelk.Editor;

/// <summary>How the editor comes and goes with the play.</summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Takes the editor of the scene. The first one stays.</summary>
    public static void SetInstance(TrackEditorGUI? editor)
    {
        // A destroyed instance no longer counts as alive, so a later editor can take its place.
        if (Instance.IsAlive() || !editor.IsAlive()) return;
        Instance = editor;
        editor.Setup();
    }

    /// <summary>There is something of the editor to be seen.</summary>
    public static bool ShouldEnableContainer() =>
        Instance.Alive() is { } editor && (editor.SceneObject.ActiveSelf || editor.trackEditorExplanation.Alive() is { SceneObject.ActiveSelf: true });

    public void NewTrackPlaying()
    {
        ClipInfoEditorPanel.Alive()?.NewTrackPlaying();
        UndoRedoStack.ClearHistory();
    }

    public void StartEditing()
    {
        // The check below reads frameInfo, which may stem from an earlier frame. Without a play
        // state or track nothing is selected or shown.
        UpdateFrameInfo();
        if (frameInfo is not { playState: { } playState, trackData: { } track }) return;
        if (editorMode == EditorMode.ClipInfoEditor) track.SelectClipCuePointClosestToTime((float)_clipInfoEditorData.GetCurrentTrackTime());
        else track.SelectTrackCuePointClosestToTime(playState.currentTrackTime);
        KeepLooks();
        SceneObject.SetActiveIfNeeded(true);
    }

    public void StopEditing()
    {
        SceneObject.SetActiveIfNeeded(false);
        // ReadInput sets this only when somebody asks for input, so it is cleared here rather than
        // left to a later read.
        InputDevices.Keyboard?.GivesPressesInTurn = false;
    }

    /// <summary>
    /// The event is static and would keep a destroyed editor reachable, so OnDestroy takes the same
    /// handler off.
    /// </summary>
    protected override void OnCreated() => PlayableTrackData.OnUndoRedoPerformed += HandleOnUndoRedoPerformed;

    protected override void OnDestroy() => PlayableTrackData.OnUndoRedoPerformed -= HandleOnUndoRedoPerformed;

    protected override void OnStart()
    {
        GameStates.TrackTurnEditor?.OnActiveChanged += TrackTurnEditorStateChanged;
        if (DetailedTimelineUI is not { } timeline) return;
        timeline.clipDataLeftButton.Alive()?.Clicked.Add(() => OnClipDataChangePressed(-1));
        timeline.clipDataRightButton.Alive()?.Clicked.Add(() => OnClipDataChangePressed(1));
    }

    private void Setup()
    {
        SceneObject.SetActive(false);
        trackEditorExplanation.Alive()?.SceneObject.SetActive(false);
        GameStates.PlayingTrack?.OnActiveChanged += PlayingTrackStateChanged;
    }

    private void HandleOnUndoRedoPerformed(double trackTime)
    {
        if (frameInfo.trackData != null) SetCurrentTrackTime(trackTime, canChangeSelection: false, canChangeCue: false);
    }

    private void PlayingTrackStateChanged(bool isActive) => UpdateTrackEditorExplanation();

    private void TrackTurnEditorStateChanged(bool isActive) => frameInfo.trackData?.UpdateSplineData();
}
