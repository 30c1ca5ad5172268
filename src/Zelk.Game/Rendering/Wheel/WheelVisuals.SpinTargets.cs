/*
 * Keeps two kinds of pooled signs for spins: swipes for the first half second, and targets for the
 * closing tap. UpdateSpinTargets looks at the spin section entered last, adds the signs that are
 * due, and then goes through both active lists, moving each sign on or handing it back. A sign
 * should leave its list only through Release, which returns it to its pool as well. Begin shows a
 * sign, and the pool hides it on release.
 */
namespace Zelk.Rendering;

/// <summary>
/// Where a spin ends with a tap, a target on the rim closes in on its moment. At the start of a spin the wheel flashes.
/// </summary>
public sealed partial class WheelVisuals
{
    private static readonly TrackTick SwipeLength = TrackTick.FromMilliseconds(500);
    private static readonly int ProgressHash = Animator.Hash("Progress"), FadeHash = Animator.Hash("Fade");
    private static readonly int NoteColorIndexId = ShaderIds.Of("_NoteColorIndex");

    /// <summary>
    /// Each is made when first needed. While its template is missing it stays null and no sign is
    /// added.
    /// </summary>
    [NotStored] private ObjectPool<SpinEffectInstance>? _spinTapTargetPool, _spinSwipePool;

    /// <summary>The spin that is in its first moments. Whether it flashes was decided when it began.</summary>
    [NotStored] private int? _startingSpin;

    [field: NotStored] public List<SpinEffectInstance> ActiveSpinTapTargets { get; } = [];

    [field: NotStored] public List<SpinEffectInstance> ActiveSpinSwipes { get; } = [];

    public void UpdateSpinTargets(PlayState playState)
    {
        if (playState.Settings.ColorProfile != _colorProfileInUse) UpdateParticleColors();
        if (playState.ScoreState is not { } score) return;
        var now = score.currentTick;
        // When this turns false, the loops below release every sign at once, lost targets
        // included.
        var isShown = playState.NotesAlpha >= 0.99f && playState.PreviewState != PreviewState.Preview;
        var showsSwipes = isShown && !playState.Settings.DisableSpinFlash;
        int? starting = null;
        if (isShown && playState.NoteData?.SpinnerSections.GetSection(score.lastSpinSectionEntered) is { } section)
        {
            ref var sustain = ref score.GetSustainState(section.FirstNoteIndex);
            // Noted even when swipes are turned off, so turning them on in the middle of a start
            // does not set one off.
            if (IsInSwipe(sustain, now)) starting = section.FirstNoteIndex;
            // The flash limit comes last, so it is asked only at the first update of a start. If
            // it refuses a spin entered at 10 s, updates up to 10.5 s find the same spin in
            // _startingSpin and do not ask again.
            if (showsSwipes && starting != null && starting != _startingSpin && FlashLimit.Allows(playState))
                AddSwipe(playState, section, sustain);
            if (section.EndingType == SpinnerEnding.TimedNote && sustain.IsSustained && now < section.EndTrackingTick)
                AddTapTarget(playState, section, now);
        }
        _startingSpin = starting;
        // Runs backwards because Release removes the element at i; only signs already visited move
        // down.
        for (var i = ActiveSpinTapTargets.Count - 1; i >= 0; i--)
            if (!isShown || !UpdateTapTarget(playState, ActiveSpinTapTargets[i], now))
                Release(_spinTapTargetPool, ActiveSpinTapTargets, i);
        for (var i = ActiveSpinSwipes.Count - 1; i >= 0; i--)
        {
            var swipe = ActiveSpinSwipes[i];
            if (showsSwipes && IsInSwipe(score.GetSustainState(swipe.AttachedToSpinNote ?? -1), now))
                swipe.ShowProgress(now);
            else Release(_spinSwipePool, ActiveSpinSwipes, i);
        }
    }

    /// <summary>For a jump in the track.</summary>
    public void ClearVisuals()
    {
        // Swipes are not touched here; UpdateSpinTargets releases them once the time lies outside
        // their half second.
        for (var i = ActiveSpinTapTargets.Count - 1; i >= 0; i--) Release(_spinTapTargetPool, ActiveSpinTapTargets, i);
        Particles.Clear();
    }

    /// <summary>
    /// Both ends count: a spin entered at 10 s is in its swipe from 10 s up to and including 10.5
    /// s.
    /// </summary>
    private static bool IsInSwipe(in SustainNoteState sustain, TrackTick now) =>
        sustain.HasEntered && now >= sustain.enteredAtTick && now <= sustain.enteredAtTick + SwipeLength;

    private void AddSwipe(PlayState playState, SpinnerSection section, in SustainNoteState sustain)
    {
        if (IsShown(ActiveSpinSwipes, section)) return;
        _spinSwipePool ??= MakePool(spinSwipeTemplate);
        if (_spinSwipePool?.Get() is not { } swipe) return;
        swipe.Begin(section.FirstNoteIndex, sustain.enteredAtTick, sustain.enteredAtTick + SwipeLength);
        // A direction of -1 mirrors the sign from left to right. Tap targets take the opposite
        // sign, so the two templates face opposite ways.
        swipe.Transform.LocalScale = new Vector3(section.direction, 1f, 1f);
        foreach (var renderer in swipe.Renderers)
        {
            renderer.RenderingLayerMask = playState.Container!.RenderingLayerMask;
            renderer.Material.SetFloat(NoteColorIndexId,
                (int)(section.direction < 0 ? NoteColorType.SpinRight : NoteColorType.SpinLeft));
        }
        ActiveSpinSwipes.Add(swipe);
    }

    private void AddTapTarget(PlayState playState, SpinnerSection section, TrackTick now)
    {
        if (IsShown(ActiveSpinTapTargets, section)) return;
        var last = playState.NoteData!.GetNote(section.LastNoteIndex);
        var track = playState.TrackData!;
        var earliest = track.GetTrackTickOffsetByBeats(last.tick, -2f);
        // Starts two beats before the last note, or with the section if that is later, but at
        // least half a beat before the note. With the note at beat 10, a section from beat 4 gives
        // 8, one from 9 gives 9, and one from 9.8 gives 9.5.
        var from = section.TickRange.min.Max(earliest).Min(track.GetTrackTickOffsetByBeats(last.tick, -0.5f));
        if (now < from) return;
        _spinTapTargetPool ??= MakePool(tapTargetsAnimatorTemplate);
        if (_spinTapTargetPool?.Get() is not { } target) return;
        target.Begin(section.FirstNoteIndex, from, last.tick);
        var (sin, cos) = MathF.SinCos(Wheel.GetAngleOfColumn(last.column) * MathUtils.DegreesToRadians);
        // Measured from the top of the rim, hence the minus 1: a column at 0 degrees gives (0, 0,
        // 0), one at 90 degrees gives (-1, -1, 0).
        target.PositionOnWheel = new Vector3(-sin, cos - 1f, 0f);
        target.LastAttachedAtTick = now;
        target.Transform.LocalScale = new Vector3(-section.direction, 1f, 1f);
        foreach (var renderer in target.Renderers)
            renderer.RenderingLayerMask = playState.Container!.RenderingLayerMask;
        ActiveSpinTapTargets.Add(target);
    }

    /// <summary>
    /// False when it is over. The target of a spin that was lost stays behind on the track for a second.
    /// </summary>
    private static bool UpdateTapTarget(PlayState playState, SpinEffectInstance target, TrackTick now)
    {
        // The time can be before the start only when the track has gone back.
        if (now < target.FirstAttachedAtTick) return false;
        if (target.AttachedToSpinNote is { } note)
        {
            // The note must still be the first of its section, or the stored index no longer names
            // this spin.
            if (playState.NoteData?.SpinnerSections.GetSectionForNote(note) is not { } section ||
                section.FirstNoteIndex != note) return false;
            ref var sustain = ref playState.ScoreState.GetSustainState(note);
            // Letting go is final for this target: LastAttachedAtTick stays where it was, so the
            // target stands still and fades. IsShown no longer finds it, so the same spin can get
            // a new target if it is caught again.
            if (sustain.HasDroppedAnyScore && !sustain.IsSustained) target.AttachedToSpinNote = null;
            else
            {
                target.ShowProgress(now);
                // Held at the end tick, so the target of a finished spin fades too: with an end at
                // 20 s it is faded by 0.4 at 20.4 s and released after 21 s.
                target.LastAttachedAtTick = now.Min(target.EndTick);
            }
        }
        if (now > target.LastAttachedAtTick + TrackTick.OneSecond) return false;
        target.ShowFade((now - target.LastAttachedAtTick).ToSecondsFloat());
        var point = playState.GetSplinePoint(target.LastAttachedAtTick);
        // The tilt has to come before the pose, because the offset on the rim is turned by this
        // rotation as well.
        point.rotation *= Wheel.TiltRotation;
        var scale = playState.Container!.wheelContainer.Alive()?.LocalScale.X ?? 1f;
        target.Transform.SetPose(point.position + Vector3.Transform(target.PositionOnWheel * scale, point.rotation),
            point.rotation);
        return true;
    }

    private static bool IsShown(List<SpinEffectInstance> instances, SpinnerSection section)
    {
        foreach (var instance in instances)
            if (instance.AttachedToSpinNote == section.FirstNoteIndex) return true;
        return false;
    }

    private static void Release(ObjectPool<SpinEffectInstance>? pool, List<SpinEffectInstance> instances, int index)
    {
        // Without a pool the sign only leaves the list.
        pool?.Release(instances[index]);
        instances.RemoveAt(index);
    }

    /// <summary>
    /// New signs of both kinds hang under tapTargetsContainer. The pool does not show what it hands
    /// out; that is left to Begin.
    /// </summary>
    private ObjectPool<SpinEffectInstance>? MakePool(Animator? template) => !template.IsAlive()
        ? null
        : new ObjectPool<SpinEffectInstance>(() => new SpinEffectInstance(template, tapTargetsContainer),
            static i => i.Transform.SceneObject.SetActive(false),
            static i => EngineObject.Destroy(i.Transform.SceneObject));
}
