namespace Zelk.Editor;

/// <summary>
/// Turns of the path. Held keys bend the turn at the cursor, or begin one where there is none; while the music plays, the
/// turn grows with it.
/// </summary>
public sealed partial class TrackEditorGUI
{
    /// <summary>Held for a second, a key changes a turn by so much.</summary>
    private const float BendPerSecond = 60f;

    private const float BigBend = 4f, FineBend = 0.25f;

    /// <summary>The ticks of the time signature by which a turn gets longer or shorter.</summary>
    private const float LengthStep = 2f;

    private const float BeatsOfNewTurn = 2f, BeatsOfNewTurnInMusic = 1f / 16f;

    /// <summary>Seconds for which a turn gets sharper while the music plays. After that it only gets longer.</summary>
    private const float LongestBending = 1f;

    /// <summary>A cursor this far outside the turn that it changes comes back into it.</summary>
    private const double CursorSlack = 0.005;

    /// <summary>Copied turns, with the times that they had.</summary>
    [NotStored] private List<TrackTurn>? pasteboardTrackTurns;

    /// <summary>The order of turns on a path.</summary>
    public static int CompareTurns(TrackTurn a, TrackTurn b) =>
        a.startTime > b.startTime ? 1 : a.startTime < b.startTime ? -1 : 0;

    public static void SortTrackTurns(ISplinePathData splinePathData, SelectionRanges selection) =>
        selection.SortWithSelection(splinePathData.TrackTurns, CompareTurns);

    /// <summary>The object that is written down before a path changes: the path itself, or the chart that holds it.</summary>
    public EngineObject? GetEditingObjectForSpline(ISplinePathData? splinePathData) =>
        splinePathData as SplinePathData ?? (EngineObject?)frameInfo.trackData?.TrackDataSections.GetFirstElementOrDefault().trackData;

    public void HandleTrackTurnEditorInput()
    {
        if (frameInfo.trackData is not { } track) return;
        var sectionIndex = track.GetTrackDataSectionIndexForTick(frameInfo.currentTick);
        var section = track.TrackDataSections.GetElementOrDefault(sectionIndex);
        if (!section.splinePathEditingEnabled || HandleSelectedTurns(track, section.splinePathData)) return;

        var pastes = CheckCommand(ZelkCommands.EditorPaste) && !pasteboardTrackTurns.IsNullOrEmpty();
        var bend = ReadTurnKeys();
        var lengthening = ReadTurnLengthStep(track);
        if (!pastes && bend.IsAbout(Vector3.Zero) && lengthening.IsAbout(0.0)) return;

        if (track.GetOrCreateSplinePathDataFileIfPossible(frameInfo.currentTimeNoLatency, sectionIndex) is not { } path) return;
        if (pastes) PasteTrackTurns(track, path, section.EndTick.ToSecondsFloat());
        else if (FindTrackTurnAtCursor(path) is { } index)
        {
            ChangeTrackTurn(path, index, bend, lengthening);
            // With small steps the cursor would never get away from a turn that ends with each of them.
            if (frameInfo.isPlayingTrackMusic && PointElsewhere(bend, path.TrackTurns[index]) &&
                path.TrackTurns[index].EndTime <= frameInfo.currentTimeWithLatency) CreateTrackTurn(track, path);
        }
        else if (!bend.IsAbout(Vector3.Zero)) CreateTrackTurn(track, path);
    }

    private int? FindTrackTurnAtCursor(ISplinePathData path)
    {
        _trackTurnDriver.splineData = path;
        return _trackTurnDriver.GetSelectionAtTick(frameInfo.currentTick);
    }

    /// <summary>Commands for the turns that are selected. True when one was given.</summary>
    private bool HandleSelectedTurns(PlayableTrackData track, ISplinePathData? path)
    {
        var selection = track.TrackTurnIsSelected;
        if (path is not { TrackTurns.Count: > 0 } || selection.FirstSelectedIndex == null || CurrentInput.HasUsedInputThisFrame) return false;

        var deletes = CheckCommand(ZelkCommands.EditorDelete);
        var cuts = CheckCommand(ZelkCommands.EditorCut);
        if (cuts || CheckCommand(ZelkCommands.EditorCopy)) CopyTrackTurns(path.TrackTurns, selection);
        if (deletes || cuts)
        {
            BeginEditingJustObject(GetEditingObjectForSpline(path));
            selection.RemoveSelected(path.TrackTurns);
            EndEditing();
        }
        if (CheckMoveTicksDir() is { } ticks) MoveTrackTurns(track, path, ticks);
        return CurrentInput.HasUsedInputThisFrame;
    }

    private void CopyTrackTurns(List<TrackTurn> turns, SelectionRanges selection)
    {
        pasteboardTrackTurns ??= [];
        pasteboardTrackTurns.Clear();
        foreach (var index in selection)
            if (turns.TryGetElement(index, out var turn)) pasteboardTrackTurns.Add(turn);
    }

    private void MoveTrackTurns(PlayableTrackData track, ISplinePathData path, float ticks)
    {
        BeginEditingJustObject(GetEditingObjectForSpline(path));
        foreach (var index in track.TrackTurnIsSelected)
        {
            if (!path.TrackTurns.TryGetElement(index, out var turn)) continue;
            turn.startTime = (float)track.GetTimeOffsetByTicks(turn.startTime, ticks);
            path.TrackTurns[index] = turn;
        }
        SortTrackTurns(path, track.TrackTurnIsSelected);
        EndEditing();
        SetCurrentTrackTime(track.GetTimeOffsetByTicks(frameInfo.currentTimeWithLatency, ticks), false, false);
    }

    private void PasteTrackTurns(PlayableTrackData track, ISplinePathData path, float sectionEnd)
    {
        BeginEditingJustObject(GetEditingObjectForSpline(path));
        track.TrackTurnIsSelected.SelectOnly(
            TrackTurnEdits.Paste(path.TrackTurns, pasteboardTrackTurns!, frameInfo.currentTimeWithLatency, sectionEnd));
        SortTrackTurns(path, track.TrackTurnIsSelected);
        EndEditing();
    }

    /// <summary>By how much the held keys change a turn in this frame.</summary>
    private static Vector3 ReadTurnKeys()
    {
        ref var input = ref CurrentInput;
        var keys = new Vector3(
            ReadKeyPair(KeyCode.W, KeyCode.S), ReadKeyPair(KeyCode.Q, KeyCode.E), ReadKeyPair(KeyCode.A, KeyCode.D));
        // A key that was held while the cursor moved belongs to the turn it came from, and one held with Control to a command.
        if (KeyboardKey.ModifierFlags.Control.IsHeldAtAll()) input.hasStoppedTrackTurnInputSinceTimeWasSet = false;
        if (keys == Vector3.Zero) input.hasStoppedTrackTurnInputSinceTimeWasSet = true;
        else if (!input.hasStoppedTrackTurnInputSinceTimeWasSet) return Vector3.Zero;
        var strength = input.bigChange ? BigBend : input.minuteMoveModifierPressed ? FineBend : 1f;
        return keys * (strength * BendPerSecond * Clock.UnscaledDelta);
    }

    private static float ReadKeyPair(KeyCode up, KeyCode down) => GetKeyHeld(up) ? 1f : GetKeyHeld(down) ? -1f : 0f;

    /// <summary>In seconds. While the music plays, it decides how long a turn is.</summary>
    private double ReadTurnLengthStep(PlayableTrackData track)
    {
        if (frameInfo.isPlayingTrackMusic) return 0;
        var direction = CheckCommand(ZelkCommands.ExtendFlightPath) ? 1 : CheckCommand(ZelkCommands.ReduceFlightPath) ? -1 : 0;
        var now = frameInfo.currentTimeWithLatency;
        return direction == 0 ? 0 : track.GetTimeOffsetByTicks(now, direction * LengthStep) - now;
    }

    private void ChangeTrackTurn(ISplinePathData path, int index, Vector3 bend, double lengthening)
    {
        var old = path.TrackTurns[index];
        var turn = old;
        var now = frameInfo.currentTimeWithLatency;
        if (frameInfo.isPlayingTrackMusic) GrowTrackTurn(ref turn, bend, now);
        else
        {
            turn.turnAmount += bend;
            turn.EndTime += (float)lengthening;
        }
        if (path.TrackTurns.TryGetElement(index + 1, out var next)) turn.EndTime = MathF.Min(turn.EndTime, next.startTime);
        if (turn.IsAbout(old)) return;

        BeginEditingJustObject(GetEditingObjectForSpline(path));
        if (!frameInfo.isPlayingTrackMusic) FollowTrackTurnEnd(turn, old, now);
        path.TrackTurns[index] = turn;
        EndEditing();
    }

    /// <summary>Lets the turn end with the playhead. Keys that point another way than the turn end it on a step.</summary>
    private void GrowTrackTurn(ref TrackTurn turn, Vector3 bend, double now)
    {
        turn.EndTime = (float)now;
        if (PointElsewhere(bend, turn))
            turn.EndTime = (float)GetQuantizedMoveTime(now, 0);
        else if (turn.length < LongestBending) turn.turnAmount += bend;
    }

    /// <summary>The cursor goes along with the end of the turn, and never leaves it.</summary>
    private void FollowTrackTurnEnd(TrackTurn turn, TrackTurn old, double now)
    {
        var change = turn.EndTime - old.EndTime;
        var time = change.IsAbout(0f) ? now : now + change;
        if (turn.TimeRange.DistanceToValue((float)time) > CursorSlack) time = time.Clamp(turn.startTime, turn.EndTime);
        if (!time.IsAbout(now)) SetCurrentTrackTime(time, false, false);
    }

    /// <summary>A straight one. Held keys shape it from the next frame on.</summary>
    private void CreateTrackTurn(PlayableTrackData track, ISplinePathData path)
    {
        BeginEditingJustObject(GetEditingObjectForSpline(path));
        var start = GetQuantizedMoveTime(frameInfo.currentTimeWithLatency, 0);
        var end = track.GetTimeOffsetByBeats(start, frameInfo.isPlayingTrackMusic ? BeatsOfNewTurnInMusic : BeatsOfNewTurn);
        var turns = path.TrackTurns;
        turns.Add(new TrackTurn { startTime = (float)frameInfo.currentTimeWithLatency, length = (float)(end - start) });
        track.TrackTurnIsSelected.SelectOnly(new IntRange(turns.Count - 1, turns.Count));
        SortTrackTurns(path, track.TrackTurnIsSelected);
        EndEditing();
    }

    private static bool PointElsewhere(Vector3 bend, TrackTurn turn) =>
        !turn.turnAmount.IsAbout(Vector3.Zero) && SignsOf(bend) != SignsOf(turn.turnAmount);

    private static Vector3 SignsOf(Vector3 v) => new(Math.Sign(v.X), Math.Sign(v.Y), Math.Sign(v.Z));
}
