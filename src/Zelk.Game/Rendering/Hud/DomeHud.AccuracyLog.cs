/*
 * Numbers judgements in the order they come and keeps the visible ones in a list by that number.
 * AddToAccuracyLog picks a text for the accuracy, borrows a judgement from its pool and files it
 * under the next number. UpdateAccuracyLog lets currentLogPosition glide towards the newest
 * number, places and fades each judgement by its distance from it, and gives the old ones back.
 * The texts come from CreateAccuracyLogTypes, which must run before the first lookup, because
 * GetLogType remembers misses too.
 */
namespace Zelk.Rendering;

/// <summary>
/// How well notes were hit, told in words. The newest judgement stands where the log does; the others rise above it and
/// fade.
/// </summary>
public sealed partial class DomeHud
{
    private const float LineHeight = 30f;
    private const float RiseLeftAfterFrame = 0.7f;
    private const float Arrived = 0.001f;

    /// <summary>By the age of a judgement in seconds.</summary>
    public Curve? accuracyAlphaCurve;

    private readonly List<AccuracyLogType> _accuracyLogTypes = [];
    private readonly Dictionary<(int Placement, NoteTimingAccuracy Accuracy), AccuracyLogType?> _logTypes = [];

    /// <summary>By the number of the judgement.</summary>
    private readonly GrowingList<AccuracyLogInstance?> _activeAccuracyLogInstances = new();
    private int currentLogIndex;
    private float currentLogPosition;

    public void AddToAccuracyLog(NoteTimingAccuracy accuracy)
    {
        if (PlayerSettingsProfileStore.Instance is { NoPerfectPlus: true } &&
            accuracy.GetAbsoluteRange() == NoteTimingAccuracy.PerfectPlus)
            accuracy = NoteTimingAccuracy.Perfect.SetSignBit(accuracy == NoteTimingAccuracy.EarlyPerfectPlus);
        // Only the weakest hits say whether they were early.
        if ((GetLogType(accuracy) ?? GetLogType(accuracy.GetAbsoluteRange())) is not { } type) return;
        _activeAccuracyLogInstances.SetActiveElement(currentLogIndex++, type.Get());
    }

    /// <summary>
    /// The numbering and the position run on afterwards, so the next judgement still glides in from
    /// below.
    /// </summary>
    public void ClearAccuracyLog()
    {
        foreach (var judgement in _activeAccuracyLogInstances) judgement?.Release();
        _activeAccuracyLogInstances.Clear();
    }

    /// <summary>None where the player wants no judgements.</summary>
    public AccuracyLogType? GetLogType(NoteTimingAccuracy accuracy)
    {
        // The placement is part of the key, so a changed setting needs no clearing of the cache.
        var key = (JudgementPlacement, accuracy);
        if (_logTypes.TryGetValue(key, out var known)) return known;
        foreach (var type in _accuracyLogTypes)
        {
            if (type.AccuracyType != accuracy) continue;
            if (IntRangeHelpers.IsIndexInRange(key.JudgementPlacement, type.validForOptionRange))
                return _logTypes[key] = type;
        }
        return _logTypes[key] = null;
    }

    /// <summary>Each text of the template becomes one for every level.</summary>
    private void CreateAccuracyLogTypes()
    {
        // Runs backwards because Add appends to the same list: the copies land behind the index
        // and are not copied again.
        for (var i = _accuracyLogTypes.Count - 1; i >= 0; i--)
        {
            var original = _accuracyLogTypes[i];
            Add(NoteTimingAccuracy.Okay, "NoteHitLate");
            Add(NoteTimingAccuracy.EarlyOkay, "NoteHitEarly");
            for (var level = NoteTimingAccuracy.Good; level <= NoteTimingAccuracy.PerfectPlus; level++) Add(level);
            // Comes last, because the set-up hides the text and hangs pooled judgements under it,
            // which later copies would inherit.
            original.SetupAccuracyType(NoteTimingAccuracy.Failed);

            void Add(NoteTimingAccuracy accuracy, string? translation = null)
            {
                var copy = SceneObject.Instantiate(original, original.Transform.Parent);
                copy.SetupAccuracyType(accuracy, translation);
                _accuracyLogTypes.Add(copy);
            }
        }
    }

    private void UpdateAccuracyLog(PlayState playState)
    {
        var (time, seconds) = (playState.wheelState.time, playState.wheelState.deltaTime);
        var newest = currentLogIndex - 1;
        var left = MathF.Pow(RiseLeftAfterFrame, seconds * 60f).Clamp01();
        // Of the way still to go, 0.7 is left after 1/60 s and 0.49 after 1/30 s, so the speed
        // does not depend on the frame rate. From 3 towards 4, a frame of 1/60 s gives 3.3: the
        // newest stands 21 units low, the one before it 9 units high.
        currentLogPosition = newest + (currentLogPosition - newest) * left;
        if (MathF.Abs(currentLogPosition - newest) < Arrived) currentLogPosition = newest;

        var range = _activeAccuracyLogInstances.ActiveRange;
        var shown = GetShownLogCount();
        var lifetime = accuracyAlphaCurve.GetEndTime();
        var removeBefore = range.min;
        for (var i = range.min; i < range.max; i++)
        {
            if (_activeAccuracyLogInstances[i] is not { } judgement || !judgement.sceneObject.IsAlive())
            {
                removeBefore = i + 1;
                continue;
            }
            var age = time - (judgement.spawnedAtTime ??= time);
            if (age > lifetime) removeBefore = i + 1;
            var above = currentLogPosition - i;
            judgement.sceneObject.Transform.LocalPosition = new Vector3(0f, LineHeight * above, 0f);
            // With three shown, the second factor is 1 up to 2.5 lines above, 0.5 at 2.75 and 0
            // from 3 on.
            judgement.SetAlpha((accuracyAlphaCurve?.Evaluate(age) ?? 0f) * (2f * (shown - above)).Clamp01());
        }

        if (removeBefore <= range.min) return;
        for (var i = range.min; i < removeBefore; i++) _activeAccuracyLogInstances[i]?.Release();
        _activeAccuracyLogInstances.RemoveBeforeIndex(removeBefore);
    }

    /// <summary>
    /// A setting of 0, or none at all, leaves the number to the placement.
    /// </summary>
    private static int GetShownLogCount()
    {
        var wanted = HUDPlayerSettings.Instance?.JudgementLogCount.GetValue() ?? 0;
        return wanted != 0 ? wanted : JudgementPlacement switch { 1 or 2 => 3, 5 => 2, _ => 1 };
    }
}
