/*
 * Moves newly earned experience out of an award text and into the level bar. CreateSequence takes
 * the amount from the shared DisplayState and splits the way to the stored total at each level
 * boundary; Count adds one tween for each stretch. Every tween step writes expDisplayOverride,
 * which the bars pick up in their own update. When the sequence reaches its end, or EndSequence
 * kills it, CompleteAnim clears the shared state and the bars go back to the stored total.
 */
using System.Collections;

namespace Unlocks;

/// <summary>Counts an award into the bar, level by level.</summary>
public sealed partial class UnlockProgressionDisplay
{
    private const float SlideSeconds = 0.2f, SlideDistance = 20f;
    private const float PauseBefore = 0.5f, PauseAfterCount = 0.4f;

    /// <summary>A whole level takes so long, and a small part of it never less than the other.</summary>
    private const float SecondsPerLevel = 2f, SmallestPart = 0.3f;

    /// <summary>
    /// The resting X of the section, read once before the first slide shifts it. Later slides reuse
    /// it, since by then the section may stand off its place.
    /// </summary>
    [NotStored] private float? awardXPos;
    [NotStored] private Sequence? _sequence;
    [NotStored] private AudioSource? _countingSound;

    /// <summary>What one sequence counts.</summary>
    private sealed class Award(long newExp, long startExp)
    {
        public readonly long newExp = newExp;
        /// <summary>
        /// Moves only while the sequence is being built: it is where the last added stretch ends,
        /// not what the bar shows at the moment.
        /// </summary>
        public long current = startExp;

        /// <summary>What is left to count.</summary>
        public float left = newExp - startExp;
    }

    /// <summary>For the experience that is still to be counted in.</summary>
    public static string GetStringForExp(int exp) => StringUtils.GetTextForNumberBelow1000(exp).UniSpacing(0.85f);

    /// <returns>It waits to be played; none when there is nothing to show it with.</returns>
    public Sequence? CreateSequence()
    {
        if (!expAwarded.IsAlive() || UnlockProgressionConfig.Instance is not { } ladder) return null;
        // This comes before the amount is read: ending a running sequence sets unclaimedExp to 0,
        // so an award that was cut short is not counted a second time.
        EndSequence();
        var award = new Award(StoredExp, StoredExp - DisplayState.unclaimedExp);
        var (startLevel, endLevel) = (ladder.GetLevelForExp(award.current).Index, ladder.GetLevelForExp(award.newExp).Index);
        // From here the override decides what all bars show, so they hold the starting value until
        // the first tween moves it.
        DisplayState.expDisplayOverride = award.current;
        expAwarded.SetStringParam(GetStringForExp((int)award.left));
        expAwarded.Transform.LocalScale = Vector3.One;
        expAwarded.SceneObject.SetActive(true);

        var sequence = _sequence = new Sequence { Owner = this };
        SlideIn(sequence);
        sequence.Wait(PauseBefore);
        for (var level = startLevel; level < endLevel; level++)
        {
            var (reached, passed) = (level + 1, ladder.GetLevel(level));
            // Stops one point short of the next level. With Required 100 and RequiredForNextLevel
            // 50 the target is 149, where the bar still belongs to the passed level and reads 49
            // of 50.
            Count(sequence, ladder, award, passed.Required + passed.RequiredForNextLevel - 1);
            // Raises the level number while the experience still stands one short, so the new
            // level shows during the pause and the bar starts afresh with the next stretch.
            sequence.Call(() => DisplayState.displayMinimumLevel = reached);
            if (level == startLevel) sequence.Call(() => ExplainLevels(sequence));
            sequence.Wait(PauseAfterCount);
        }
        // The last stretch, and the only one when no level is passed.
        Count(sequence, ladder, award, award.newExp);
        sequence.Wait(PauseAfterCount);
        SlideOut(sequence);
        return (Sequence)sequence.Wait(PauseBefore).Call(DisplayState.CompleteAnim);
    }

    /// <summary>
    /// Does nothing without a section, and the count then runs without it. The move starts at once
    /// by itself, while the fade is part of the sequence and waits for it to play.
    /// </summary>
    private void SlideIn(Sequence sequence)
    {
        if (awardSectionCanvasGroup.Alive() is not { Transform: RectTransform section } group) return;
        var rest = awardXPos ??= section.AnchoredPosition.X;
        group.Alpha = 0f;
        section.AnchoredPosition = section.AnchoredPosition with { X = rest - SlideDistance };
        if (!BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive()) group.SceneObject.SetActive(true);
        MoveTo(section, rest).Play();
        sequence.Insert(0f, Fade(group, 1f));
        sequence.Completed = HideAward;
    }

    /// <summary>
    /// Leaves towards the side it came from: with a resting X of 100 it ends at 80.
    /// </summary>
    private void SlideOut(Sequence sequence)
    {
        if (awardSectionCanvasGroup.Alive() is not { Transform: RectTransform section } group) return;
        sequence.Append(MoveTo(section, (awardXPos ?? 0f) - SlideDistance)).Join(Fade(group, 0f));
    }

    private static Tween MoveTo(RectTransform section, float x) =>
        new(() => section.AnchoredPosition.X, now => section.AnchoredPosition = section.AnchoredPosition with { X = now }, x, SlideSeconds) { Owner = section };

    private static Tween Fade(CanvasGroup group, float alpha) => new(() => group.Alpha, now => group.Alpha = now, alpha, SlideSeconds) { Owner = group };

    /// <summary>
    /// Adds one stretch from award.current to the target. The time follows the share of the level
    /// that is covered: 25 points of a level of 100 are 0.25, raised to 0.3, which gives 0.6
    /// seconds, or 1.2 if it is the last stretch.
    /// </summary>
    private void Count(Sequence sequence, UnlockProgressionConfig ladder, Award award, long target)
    {
        // A ladder may be empty, or end in a step of nothing: then it counts as one level.
        var step = Math.Max(ladder.GetLevelForExp(target).RequiredForNextLevel, 1);
        var seconds = SecondsPerLevel * ((target - award.current) / (float)step).Clamp(SmallestPart, 1f);
        if (target == award.newExp) seconds *= 2f;
        // Set after the duration is worked out, which needs the old value, and before the next
        // call, which starts from the new one.
        award.current = target;

        sequence.Call(() =>
        {
            SoundEffectAssets.Instance?.expUpStart.Play();
            SoundEffectAssets.Instance?.expUpLoop.StartOrStopLooping(ref _countingSound, shouldPlay: true);
        });
        // Runs down to what remains after this stretch: a newExp of 160 and a target of 149 leave
        // 11.
        sequence.Append(new Tween(() => award.left, left => Show(award, left), award.newExp - target, seconds, Ease.InOutCubic));
        sequence.Call(() =>
        {
            // A target below the total is the end of a level; the last stretch ends without this
            // sound.
            if (target < award.newExp) SoundEffectAssets.Instance?.levelUpAchieved.Play();
            SoundEffectPlayer.Instance.StopLooping(ref _countingSound);
        });
    }

    /// <summary>
    /// Text and bar use the same rounded number, so together they make up newExp at each step: 10.6
    /// left of 160 shows 11 in the text and 149 in the bar.
    /// </summary>
    private void Show(Award award, float left)
    {
        award.left = left;
        var whole = left.RoundToInt();
        expAwarded.SetStringParam(GetStringForExp(whole));
        DisplayState.expDisplayOverride = award.newExp - whole;
    }

    /// <summary>The first time, the count waits until the player has read what levels are.</summary>
    private void ExplainLevels(Sequence sequence)
    {
        if (!TutorialMessages.ShowTutorial(TutorialMessages.GetNextUnseenMessagesForConditionName("LevelUp"))) return;
        sequence.Pause();
        StartRoutine(GoOnWhenRead(sequence));
    }

    /// <summary>
    /// A frame passes before the first check, so a dialog that becomes active only in the next
    /// frame is still waited for.
    /// </summary>
    private static IEnumerator GoOnWhenRead(Sequence sequence)
    {
        do yield return null;
        while (ModalMessageDialog.Instance is { IsActive: true });
        sequence.Play();
    }

    private void HideAward() => awardSectionCanvasGroup.Alive()?.SceneObject.SetActive(false);

    /// <summary>A bar that goes away leaves nothing half counted behind.</summary>
    private void EndSequence()
    {
        // A killed sequence does not get to its closing steps, so the shared state and the section
        // are cleared here by hand. One that is complete has done so itself.
        if (_sequence is { IsComplete: false } running)
        {
            running.Kill();
            DisplayState.CompleteAnim();
            HideAward();
        }
        _sequence = null;
        // The kill may fall between the step that starts the loop and the one that stops it.
        if (_countingSound != null) SoundEffectPlayer.Instance.StopLooping(ref _countingSound);
    }
}
