/*
 * Turns pointer, touch and key input into a chosen part or a loop of parts. Pointing and moving
 * set currentSelectedSection. Hold runs on each frame of a press and decides whether a range is
 * meant, and the first frame without a press lets Choose restart the practice there. All of this
 * needs the paused practice, and a direct touch brings that pause about itself. While the song
 * plays, JumpToSections reads the controllers instead.
 */
namespace Zelk.UI;

/// <summary>How a part is chosen, and left for another one.</summary>
public sealed partial class ZuNavigablePracticeGraph
{
    /// <summary>
    /// Holding longer than this makes a loop, even of a single part.
    /// </summary>
    private const float SecondsUntilHeld = 0.3f;
    private const float PixelsUntilDragged = 4f;
    private const int ToTheFirst = -10000;

    /// <summary>The last note of a part may lie on its end.</summary>
    private static readonly TrackTick EndMargin = new(200);

    public override void OnPointerDown(PointerEventData eventData)
    {
        base.OnPointerDown(eventData);
        PointAt(eventData);
        _accumulatedPointerMove = 0f;
        // It may be over before the next frame.
        if (IsPointerDown && GameStates.PracticeModePaused.IsActive()) Hold();
    }

    public override void OnPointerEnter(PointerEventData eventData)
    {
        base.OnPointerEnter(eventData);
        PointAt(eventData);
    }

    /// <summary>
    /// The sum is signed, so moving back takes away from it; Hold remembers once the limit has been
    /// passed.
    /// </summary>
    public void OnPointerMove(PointerEventData eventData)
    {
        PointAt(eventData);
        if (IsPointerDown) _accumulatedPointerMove += eventData.Delta.X;
    }

    public override void OnMove(AxisEventData eventData)
    {
        base.OnMove(eventData);
        // Other directions give 0 and are left to the base. A step to the left from part 0 is
        // clamped and stays there.
        var step = eventData.MoveDirection switch { MoveDirection.Left => -1, MoveDirection.Right => 1, _ => 0 };
        if (step == 0) return;
        currentSelectedSection = TryGetData(out _, out var sections) ? ClampSection(ActiveSection + step, sections) : 0;
        eventData.Use();
    }

    /// <summary>Letting go chooses, not pressing: holding on means more parts than one.</summary>
    public void OnSubmit(BaseEventData eventData)
    {
    }

    public override void OnSelect(BaseEventData eventData)
    {
        base.OnSelect(eventData);
        if (TryGetData(out _, out _)) (_isSelectingRange, _accumulatedPointerMove) = (false, 0f);
    }

    /// <summary>
    /// Clearing currentSelectedSection makes ActiveSection fall back to the part that is played.
    /// </summary>
    public override void OnDeselect(BaseEventData eventData)
    {
        base.OnDeselect(eventData);
        // What is explained at the first pause takes the selection from the finger that has paused. Its choice stands.
        if (_hasPausedWithTouch && _startedHoldingSection != null && currentSelectedSection is { } touched && TryGetData(out var play, out var sections)) PlayFrom(play, sections[touched]);
        (_accumulatedPointerMove, _startedHoldingSection, currentSelectedSection, _isSelectingRange) = (0f, null, null, false);
    }

    public void OnUpdateSelected(BaseEventData eventData)
    {
        // The frame is compared last, so it is only noted when there is something to do. A second
        // call in the same frame would add its time to the hold twice.
        if (!GameStates.PracticeModePaused.IsActive() || !TryGetData(out var play, out var sections) ||
            !Utils.UpdateValue(ref _updatedOnFrame, Clock.Frame)) return;
        if (IsPointerDown || InputMapping.IsGiven(ZelkCommands.Submit))
        {
            Hold();
            return;
        }
        _accumulatedPointerMove = 0f;
        // Only a hold that lasted until the previous frame counts as let go. One that broke off
        // earlier is dropped without a choice.
        if (_startedHoldingSection != null && _lastHeldOnFrame == Clock.Frame - 1) Choose(play, sections);
        (_holdTimer, _isSelectingRange, _startedHoldingSection) = (0f, false, null);
    }

    private void PointAt(PointerEventData eventData)
    {
        if (!TryGetData(out _, out var sections) || FindSection(eventData, sections) is not { } section) return;
        if (eventData.IsDirectTouchPointer())
        {
            // Has to be read before the pause, which ends the playing.
            _hasPausedWithTouch |= Track.IsPlaying;
            Track.PauseGame();
            Select();
        }
        currentSelectedSection = section;
    }

    /// <summary>The part that a pointer is over, or beside.</summary>
    private int? FindSection(PointerEventData eventData, List<NoteScoringSection> sections)
    {
        var camera = eventData.PressCamera ?? eventData.EnterCamera ?? MainCamera.Instance.Alive()?.CurrentCamera;
        if (!ScreenSpace.ToLocalPoint(RectTransform, eventData.Position, camera, out var local)) return null;
        var rect = RectTransform.Rect;
        // With xMin -200 and a width of 400, a pointer at X 100 gives 0.75. One beside the graph
        // is clamped to the first or last part, and a width of 0 is not divided by.
        var place = rect.width == 0f ? 0f : ((local.X - rect.xMin) / rect.width).Clamp01();
        return ClampSection(sections.GetSectionForIndexTick(GetWholeRange(sections).LerpWithFloat(place)), sections);
    }

    /// <summary>
    /// Called for each frame of a press. A gap of a frame or more starts the timer anew, while the
    /// part where the hold began stays until release. Once a range is meant it stays one, even if
    /// the pointer returns to where it started.
    /// </summary>
    private void Hold()
    {
        if (_lastHeldOnFrame < Clock.Frame - 1) _holdTimer = 0f;
        _lastHeldOnFrame = Clock.Frame;
        _holdTimer += Clock.UnscaledDelta;
        var section = ActiveSection;
        _startedHoldingSection ??= section;
        // Without a step nothing was pointed at yet.
        currentSelectedSection ??= section;
        _isSelectingRange |= section != _startedHoldingSection || _holdTimer > SecondsUntilHeld ||
            MathF.Abs(_accumulatedPointerMove) > PixelsUntilDragged;
    }

    private void Choose(PlayState play, List<NoteScoringSection> sections)
    {
        if (_isSelectingRange && SelectedLoopingSections is { } loop)
        {
            // Cleared before the selection moves on below: OnDeselect would otherwise still find a
            // touch and a held part, and replace the loop with a single part.
            _hasPausedWithTouch = false;
            play.LoopPracticeSections(loop);
            // The end of a loop is exclusive. Held from part 4 back to part 2 it is 2 to 5, so the
            // range runs from the start of part 2 to the end of part 4.
            play.ResetWithPracticeRange(new TrackTickRange(
                sections[ClampSection(loop.min, sections)].TickRange.min, sections[ClampSection(loop.max - 1, sections)].TickRange.max + EndMargin));
            _hasPlayedSinceResettingPractice = false;
        }
        else PlayFrom(play, sections[ClampSection(ActiveSection, sections)]);
        selectNavigableOnConfirm.Alive()?.BecomeSelected();
    }

    private void PlayFrom(PlayState play, NoteScoringSection section)
    {
        _hasPausedWithTouch = false;
        play.LoopPracticeSections(default);
        play.ResetWithPracticeRange(new TrackTickRange(section.TickRange.min));
        _hasPlayedSinceResettingPractice = false;
    }

    /// <summary>
    /// Steps of several controllers are added up, so next and previous in one frame cancel out and
    /// nothing is reset.
    /// </summary>
    private void JumpToSections()
    {
        if (!GameStates.PlayingTrack.IsActive() || PlayState.Active is not { } play) return;
        var direction = 0;
        foreach (var controller in new BasicListEnumerator<IGameController>(InputMapping.AllControllers))
        {
            var isKeyboard = controller.GetControllerType() == GameControllerType.Keyboard;
            if (controller.GetKeyDown(isKeyboard ? ZelkCommands.GotoNextCue : ZelkCommands.Right)) direction++;
            if (controller.GetKeyDown(isKeyboard ? ZelkCommands.GotoPrevCue : ZelkCommands.Left)) direction--;
            if (controller.GetKeyDown(isKeyboard ? ZelkCommands.ReturnToCuePoint : ZelkCommands.Down)) direction = ToTheFirst;
        }
        if (direction == 0) return;
        _hasPlayedSinceResettingPractice = false;
        play.ResetChangeCurrentScoreSection(direction);
    }
}
