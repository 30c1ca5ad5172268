/*
 * Runs one prompt for one frame and returns true once its note no longer calls for it.
 * UpdateTutorialNote settles the words, then the tick at which the note is due, and derives fade,
 * pose, scale, box, line and spin arrow from there. The order matters: ShowScratch overwrites text
 * that SetupString wrote, and UpdateLine reads positions that PlaceOnPath and PlaceBox have just
 * set. The caller's countPerSide passes from prompt to prompt and decides the row in which each
 * box is stacked.
 */
namespace Zelk.Rendering;

/// <summary>Follows its note to the wheel.</summary>
public sealed partial class TutorialNoteVisual
{
    private static readonly TrackTick FadesOutFor = TrackTick.FromMilliseconds(100);

    /// <param name="countPerSide">Of the prompts so far: on the left, in the middle, on the right.</param>
    /// <returns>Whether it is done.</returns>
    public bool UpdateTutorialNote(PlayStateContainer parentContainer, int[] countPerSide)
    {
        if (parentContainer.PlayState is not { NoteData: { } notes } playState ||
            !IsNoteValidForTutorialVisual(playState, state.noteIndex)) return true;
        if (Transform is not RectTransform rect) return false;
        var controller = SetupString(playState, state.noteIndex);
        // Side is -1, 0 or 1, so that side + 1 is an index into countPerSide and a plain factor
        // for offsets to the left or right.
        var side = IsPortrait ? 0 : state.preferredSide;
        var note = notes.GetNote(state.noteIndex);
        var (now, shownAt) = (playState.CurrentTrackTick, GetDisplayTick(playState, note.tick));
        state.hasLeft = now >= shownAt + FadesOutFor;
        if (!state.hasLeft) countPerSide[side + 1]++;

        UpdateOutline(now.LinearMap(note.tick - playState.LeadInTicks / 3, note.tick));
        // With a lead-in of 1600 ticks and shownAt at 5000, the prompt fades in from 3400 to 3600
        // and starts to fade out at 5000.
        var comesAt = shownAt - playState.LeadInTicks;
        var visible = Fade(now.GetFadeInOutAmount(
            new TrackTickRange(comesAt, comesAt + playState.LeadInTicks / 8),
            new TrackTickRange(shownAt, shownAt + FadesOutFor)));
        rect.SizeDelta = BaseSizeDelta;
        PlaceOnPath(parentContainer, playState, shownAt);
        var scale = GetScale(playState);
        Transform.LocalScale = scale;
        // A prompt that has left is not counted, so the count can be 0; Max then keeps it on the
        // first row instead of one row below.
        PlaceBox(side, Math.Max(countPerSide[side + 1], 1), GetLayoutSizingOptions(scale.X, playState.IsLocalMultiplayer));
        if (note.IsScratchSection) ShowScratch(playState, controller);
        UpdateLine(parentContainer, playState, note, side, visible);
        UpdateSpinArrow(note, scale.X);
        return false;
    }

    /// <summary>A note that still waits for its player keeps its prompt.</summary>
    private TrackTick GetDisplayTick(PlayState playState, TrackTick noteTick)
    {
        var now = playState.CurrentTrackTick;
        ref var waiting = ref playState.ScoreState!.GetOrCreateTutorialNoteState(state.noteIndex);
        // While the note is overdue and the player has not begun it, the stored tick moves along
        // with now, so the fade-out cannot start. Once the player begins, the tick stays where it
        // was and the prompt fades from there. Zero means that the note never had to wait.
        if (now > noteTick && !TrackGameplayLogic.HasPassedInitialState(playState.ScoreState, state.noteIndex))
            waiting.displayTutorialAtTick = waiting.displayTutorialAtTick.Max(now);
        return waiting.displayTutorialAtTick != 0 ? noteTick.Max(waiting.displayTutorialAtTick) : noteTick;
    }

    private void UpdateOutline(float closed)
    {
        if (!timingOutline.IsAlive()) return;
        // The outline is opaque after a quarter of its closing: closed 0.1 gives alpha 0.4, and
        // 0.25 gives 1.
        timingOutline.Color = timingOutline.Color.WithAlpha(IsWaiting ? 0f : (closed * 4f).Clamp01());
        timingOutline.OuterOffset = MathUtils.LerpClamped(timingOutlineFullOffset, timingOutlineMinOffset, closed);
    }

    /// <summary>
    /// The group's alpha rises by at most 8 per second, so a full fade-in takes at least an eighth
    /// of a second, but it drops with the target at once. The target itself is returned, so the
    /// line does not wait for the slower alpha.
    /// </summary>
    private float Fade(float target)
    {
        const float PerSecond = 8f, Waiting = 0.4f;
        // Upright screens have all prompts in the middle, where the farther one would be seen behind the nearer.
        if (IsWaiting) target *= IsPortrait ? 0f : Waiting;
        if (canvasGroup.IsAlive())
            canvasGroup.Alpha = MathF.Min(target, canvasGroup.Alpha + PerSecond * Clock.UnscaledDelta);
        return target;
    }

    /// <summary>It comes along the track with its note, but only a quarter of the way.</summary>
    private void PlaceOnPath(PlayStateContainer parentContainer, PlayState playState, TrackTick shownAt)
    {
        const float ShareOfWay = 0.25f;
        var spline = playState.TrackData?.Spline;
        var from = spline.GetTraveledDistanceForTime(playState.currentTrackTime);
        // Measured along the track rather than in time: with 12 units left to travel, the prompt
        // stands 3 ahead, and at shownAt the way has shrunk to 0.
        var way = spline.GetTraveledDistanceForTime(shownAt.ToSeconds()) - from;
        var at = spline.GetPoint(spline.GetTimeForTraveledDistance(from + way * ShareOfWay), playState);
        at.rotation *= Wheel.TiltRotation;
        var wheel = parentContainer.wheelContainer.GetWorldOrientedPoint();
        // The path gives a world pose, but the prompt is placed by a local one, so the pose is
        // first taken relative to the wheel.
        var local = wheel.InverseTransformPoint(new OrientedScaledPoint(at.position, at.rotation));
        Transform.SetLocalPose(local.Position, local.Rotation);
    }

    private Vector3 GetScale(PlayState playState)
    {
        const float Shared = 0.9f, Large = 1.2f;
        var zoom = GameplayVariables.Instance.GetZoomScale(playState.GetZoomAmount());
        // Zoom only ever shrinks the prompt: a zoom of 2 halves it, 8 stops at a quarter, and 0.5
        // leaves it at full size.
        var scale = (originalScale ?? new Vector3(DefaultScale)) * (1f / zoom).Clamp(0.25f, 1f);
        if (playState.IsLocalMultiplayer) return scale * Shared;
        return ZelkGame.ScaleUI && !IsPortrait ? scale * Large : scale;
    }

    private void PlaceBox(int side, int place, LayoutSizingOptions room)
    {
        const float LineHeight = 60f, WayLeftAfterFrame = 0.8f, Arrived = 0.001f;
        if (!container.IsAlive()) return;
        var goal = room.DefaultYPos + (place - 1) * LineHeight;
        var y = container.AnchoredPosition.Y;
        // Raising to 60 times the frame time makes the glide independent of frame rate: after 1/60
        // s 80% of the way is left, after 1/30 s 64%. The first placement jumps straight to the
        // goal.
        y = state.hasSetPosition ? goal + (y - goal) * MathF.Pow(WayLeftAfterFrame, 60f * Clock.UnscaledDelta) : goal;
        if (MathF.Abs(y - goal) < Arrived) y = goal;
        state.hasSetPosition = true;
        // The pivot is the box's side facing the middle (1 on the left, 0 on the right), so longer
        // words grow outwards.
        container.Pivot = container.Pivot with { X = 0.5f - 0.5f * side };
        // The full width has to fit: with a preferred edge of 225, a limit of 575 and a width of
        // 400, the box starts at 175.
        var edge = MathF.Min(room.PreferredMinEdge, room.MaxAllowedEdge - container.Rect.width);
        container.AnchoredPosition = new Vector2(side * edge, y);
    }

    /// <summary>Left, right, left, right.</summary>
    private void ShowScratch(PlayState playState, IGameController? controller)
    {
        const float TurnsPerSecond = 4f;
        // The rounded count goes up four times a second, and its parity picks the side: 0.5 s
        // gives 2, left; 0.75 s gives 3, right.
        var direction = (playState.wheelState.time * TurnsPerSecond).RoundToInt() % 2 == 0 ? -1 : 1;
        var glyph = GetGlyphForDirection(controller, direction);
        if (translatedText.IsAlive()) translatedText.TextToAppend = glyph != "" ? glyph : direction < 0 ? " <<" : " >>";
    }

    private void UpdateLine(PlayStateContainer parentContainer, PlayState playState, Note note, int side, float visible)
    {
        const float EndsBefore = 0.04f;
        if (!lineRenderer.IsAlive()) return;
        var isShown = !IsPortrait && !playState.IsLocalMultiplayer && visible > 0f;
        lineRenderer.Enabled = isShown;
        if (!isShown) return;
        (lineRenderer.RenderingLayerMask, lineRenderer.WidthMultiplier) = (1, visible);
        if (lineRenderer.Transform is RectTransform rect)
        {
            // Starts the line at the bottom corner facing the middle, moved in by the outline's
            // radius. This must happen before the position is read below.
            rect.AnchorMin = rect.AnchorMax = new Vector2(0.5f - 0.5f * side, 0f);
            rect.AnchoredPosition = new Vector2(side * (timingOutline.Alive()?.Radius ?? 0f), 0f);
        }
        var from = lineRenderer.Transform.Position;
        var onRim = GetPlaceOnRim(playState, note, side);
        var to = Transform.Parent!.PointToWorld(parentContainer.wheelContainer.Alive()?.PointToLocal(onRim) ?? onRim);
        lineRenderer.SetPosition(0, from);
        // Stops 0.04 short of the rim, on the side the line comes from.
        lineRenderer.SetPosition(1, to + Rotation.Normalize(from - to) * EndsBefore);
    }

    /// <summary>The nearer end of the note on the wheel, in the world.</summary>
    private Vector3 GetPlaceOnRim(PlayState playState, Note note, int side)
    {
        var now = playState.CurrentTrackTick;
        var (center, spread) = (playState.GetCenterAngleOfNote(state.noteIndex), Wheel.GetAngleSpreadOfNote(note));
        if (note.IsFreestyleSection &&
            playState.NoteData!.FreestyleSections.GetSectionForExactNote(state.noteIndex) is { } hold)
        {
            // A freestyle section can move while it is held, so its place and width are taken from
            // the column band at the current tick.
            var band = hold.GetMinMaxColumnForTick(now, false);
            (center, spread) = (Wheel.GetAngleOfColumn(band.center), Wheel.GetAngleOfColumn(band.size));
        }
        if (note.IsSpinner || note.IsScratchSection) spread *= 0.95f;
        if (note.IsAnyDrumType) spread *= 1.05f;
        // Half the spread leads from the note's centre to its end on the prompt's side; side 0
        // keeps the centre. With centre 0, spread 40 and side 1 the angle is 20 degrees.
        var (sin, cos) = MathF.SinCos((spread * 0.5f * side - center) * MathUtils.DegreesToRadians);
        // The path runs through the top of a wheel of radius 1, hence cos - 1: angle 0 gives no
        // offset, 90 degrees gives (1, -1, 0).
        var offset = Vector3.Transform(new Vector3(sin, cos - 1f, 0f), Wheel.TiltRotation);
        // Once the note's tick has passed, the point stays at the current tick instead of falling
        // behind.
        return playState.GetSplinePoint(note.tick.Max(now)).LocalToWorld(offset);
    }
}
