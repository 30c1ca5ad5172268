/*
 * Draws the labels below the graph anew on each update. UpdateLabels first eases
 * _currentSectionSmooth towards the active part, then the visible range, and places mover, mask
 * and name by them. After that each visible part claims a label from a shared pool by stamping it
 * with the frame, and whatever lacks the stamp is hidden. The order matters, since the later steps
 * read what the earlier ones have eased.
 */
namespace Zelk.UI;

/// <summary>Below the parts stands when they begin and how well they went, below the player's own part its name.</summary>
public sealed partial class ZuNavigablePracticeGraph
{
    private const float Friction = 0.7f;
    private const float SmallerFurtherAway = 0.34f;

    /// <summary>
    /// The name that _usualName was made for, so that a new reference is only made when the name
    /// changes.
    /// </summary>
    [NotStored] private string? _shownName;

    /// <summary>Parts that many songs have are named in the player's language.</summary>
    [NotStored] private TranslationReference? _usualName;

    /// <param name="allowCreation">Without it only labels that exist are used.</param>
    public PracticeSectionDisplay? GetDisplayForIndex(int index, bool allowCreation)
    {
        if (!TryGetData(out _, out var sections) || index < 0 || index >= sections.Count) return null;
        PracticeSectionDisplay? free = null;
        foreach (var display in _sectionDisplays)
        {
            if (display.usedOnFrame == Clock.Frame) continue;
            free = display;
            break;
        }
        if (free == null)
        {
            if (!allowCreation || !sectionDisplayTemplate.IsAlive()) return null;
            free = SceneObject.Instantiate(sectionDisplayTemplate, sectionDisplayContainer.Alive());
            _sectionDisplays.Add(free);
        }
        free.usedOnFrame = Clock.Frame;
        return free;
    }

    private void UpdateLabels()
    {
        // Stays true after a pause, so the results remain visible there until the practice is
        // reset.
        _hasPlayedSinceResettingPractice |= Track.IsPlaying;
        if (!TryGetData(out var play, out var sections))
        {
            HideUnusedLabels();
            return;
        }
        // A rest of 0 jumps straight to the goal. The flag outlives frames without data, because
        // the return above comes first.
        var rest = _snapNextFrame ? 0f : MathUtils.GetChangeAmountFromFriction(Friction, Clock.UnscaledDelta);
        _snapNextFrame = false;
        var active = ClampSection(ActiveSection, sections);
        _currentSectionSmooth = MathUtils.LerpUntilClose(_currentSectionSmooth, active, rest);
        UpdateVisibleRange(play, sections, active, rest);
        MoveLabels(sections);
        ShowName(sections, active);

        // The margin of 0.01 keeps leftovers of the easing from adding a part. At part 2 with a
        // range of -1 to 2.005 the end is 3.995, rounded up to 4, so parts 1 to 3 are shown;
        // without the margin part 4 would join them.
        var first = (_currentSectionSmooth + _visibleRange.min + 0.01f).FloorToInt();
        var end = (_currentSectionSmooth + _visibleRange.max - 0.01f).CeilToInt();
        for (var i = first; i < end; i++)
            if (GetDisplayForIndex(i, allowCreation: true) is { } label) ShowSection(label, play, sections, i);
        HideUnusedLabels();
    }

    /// <summary>
    /// Reckons the range relative to the active part, with an exclusive end. For part 5 of 10 a
    /// pause shows parts 3 to 7, stored as -2 to 3. While playing it ends with part 5 itself, and a
    /// loop or a later starting point cuts off what lies before.
    /// </summary>
    private void UpdateVisibleRange(PlayState play, List<NoteScoringSection> sections, int active, float rest)
    {
        var (isPlaying, loop) = (Track.IsPlaying, play.practiceScoreSectionsLoop);
        var allowed = isPlaying && loop.Length > 0 ? loop : IntRange.FromCount(sections.Count);
        var (from, to) = (Math.Max(active - 2, allowed.min), Math.Min(active + (isPlaying ? 1 : 3), allowed.max));
        if (isPlaying && play.dontDrawNotesBeforeTick is { } start) from = Math.Max(from, sections.GetSectionForIndexTick(start));
        _visibleRange = new FloatRange(
            MathUtils.LerpUntilClose(_visibleRange.min, from - active, rest), MathUtils.LerpUntilClose(_visibleRange.max, to - active, rest));
    }

    /// <summary>Between two parts, when the player goes from one to the other.</summary>
    private void MoveLabels(List<NoteScoringSection> sections)
    {
        if (!sectionDisplayMover.IsAlive()) return;
        var current = ClampSection(_currentSectionSmooth.FloorToInt(), sections);
        var way = (_currentSectionSmooth - current).Clamp01();
        // At 2.25 this is a quarter of the way from the middle of part 2 to that of part 3. After
        // the last part GetPlaceIn clamps, and the mover stays.
        SetPlace(sectionDisplayMover, MathUtils.LerpClamped(GetPlaceIn(current, 0.5f, sections), GetPlaceIn(current + 1, 0.5f, sections), way));
        if (sectionDisplayMover.SceneObject.Get<RectMask>() is not { } mask) return;
        var width = sectionDisplayMover.Rect.width;
        // Negative padding widens the mask. With a width of 100 and a range of -2 to 3, both sides
        // get -200, which leaves room for five labels.
        mask.Padding = new Vector4(width * _visibleRange.min, 0f, width * (1f - _visibleRange.max), 0f);
        if (sectionDisplayMover.ChildCount == 0 || sectionDisplayMover.GetChild(0) is not RectTransform ground) return;
        ground.AnchoredPosition = ground.AnchoredPosition with { X = width * _visibleRange.min };
        ground.SetSize(0, width * (_visibleRange.max - _visibleRange.min));
    }

    /// <summary>At the ends of the song the name stays over the graph.</summary>
    private void ShowName(List<NoteScoringSection> sections, int active)
    {
        // Used as place within the part and as pivot. Of five parts the first gives 0, the third
        // 0.5 and the last 1, so the name grows inwards at the ends. A single part gives 0 / 1
        // instead of dividing by 0.
        var share = active / (float)(Math.Max(sections.Count, 2) - 1);
        if (sectionNameContainer.IsAlive())
        {
            SetPlace(sectionNameContainer, GetPlaceIn(active, share, sections));
            if (sectionNameContainer.Pivot.X != share) sectionNameContainer.Pivot = sectionNameContainer.Pivot with { X = share };
        }
        if (!sectionName.IsAlive()) return;
        var name = sections[active].name;
        // A name without a translation is appended as it stands. _usualName is only read for a
        // name that is not empty, and by then it has been made.
        if (Utils.UpdateClass(ref _shownName, name)) _usualName = new TranslationReference("Part_" + name);
        var isUsual = name.IsNotNullOrEmpty() && _usualName!.Translation != "";
        sectionName.Translation = name.IsNullOrEmpty() ? Strings.PracticeDefaultName.Key : isUsual ? _usualName!.Key : "";
        sectionName.TextToAppend = isUsual ? "" : name ?? "";
        sectionName.SetIntParam(active + 1);
    }

    private void ShowSection(PracticeSectionDisplay label, PlayState play, List<NoteScoringSection> sections, int index)
    {
        var start = sections[index].TickRange.min;
        var seconds = (int)start.ToSeconds();
        if (label.timeDisplay.IsAlive()) (label.timeDisplay.IntParam1, label.timeDisplay.IntParam2) = (seconds / 60, seconds % 60);

        var loop = play.practiceScoreSectionsLoop;
        // Results are shown for parts of the loop that begin no earlier than the practice did, up
        // to and including the one being played.
        var isPlayed = _hasPlayedSinceResettingPractice && (loop.Length <= 0 || IntRangeHelpers.IsIndexInRange(index, loop)) &&
            start >= (play.dontDrawNotesBeforeTick ?? TrackTick.Zero) && index <= ActivePlayStateSection;
        if (isPlayed)
        {
            var (_, best, maximum) = play.GetCurrentTotalsForPracticeSection(index);
            // A part without points to win counts as 100, which also avoids dividing by 0.
            // Otherwise 450 of 600 gives 75; fractions are cut off, and the long keeps the product
            // from overflowing.
            label.currentPercentage.SetIntParam(maximum < 1 ? 100 : (int)Math.Min(best * 100L / maximum, 100));
        }
        label.currentPercentage.Alive()?.SceneObject.SetActiveIfNeeded(isPlayed);

        // One part is one label width. Part 3 at a smooth position of 2.5 is 0.5 away: its anchors
        // go from 0.5 to 1.5 and its scale is 0.83. From a distance of 1 on the scale stays at
        // 0.66.
        var away = index - _currentSectionSmooth;
        label.RectTransform.AnchorMin = new Vector2(away, 0f);
        label.RectTransform.AnchorMax = new Vector2(1f + away, 1f);
        label.Transform.LocalScale = new Vector3(1f - SmallerFurtherAway * MathF.Min(MathF.Abs(away), 1f));
        label.SceneObject.SetActiveIfNeeded(true);
    }

    /// <summary>
    /// Has to come after the labels were claimed, or it would hide those still needed.
    /// </summary>
    private void HideUnusedLabels()
    {
        foreach (var label in _sectionDisplays)
            if (label.usedOnFrame != Clock.Frame) label.SceneObject.SetActiveIfNeeded(false);
    }

    /// <summary>A point inside a part, as a share of the whole song.</summary>
    private static float GetPlaceIn(int section, float share, List<NoteScoringSection> sections)
    {
        var (range, whole) = (sections[ClampSection(section, sections)].TickRange, GetWholeRange(sections));
        return MathUtils.LerpClamped(GetPlace(range.min, whole), GetPlace(range.max, whole), share);
    }

    private static void SetPlace(RectTransform rect, float place)
    {
        if (rect.AnchorMin.X == place && rect.AnchorMax.X == place) return;
        rect.AnchorMin = rect.AnchorMin with { X = place };
        rect.AnchorMax = rect.AnchorMax with { X = place };
    }
}
