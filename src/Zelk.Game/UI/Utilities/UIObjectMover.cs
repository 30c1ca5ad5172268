/*
 * Starts a routine on enable that waits out the delay and then moves the local position from start
 * to end.
 */
using System.Collections;

namespace Zelk.UI;

/// <summary>Slides its object to its place whenever it is switched on, and slows down as it arrives.</summary>
public sealed class UIObjectMover : Behaviour
{
    public Vector3 _startPoint, _endPoint;
    public float _movementDuration = 2f, _delayBeforeStart;

    public void StartMoving() => StartRoutine(MoveFromTo(_startPoint, _endPoint, _movementDuration));

    public IEnumerator MoveFromTo(Vector3 start, Vector3 end, float duration)
    {
        if (_delayBeforeStart > 0f) yield return new WaitSeconds(_delayBeforeStart);
        for (var elapsed = 0f; elapsed < duration; elapsed += Clock.Delta)
        {
            var time = elapsed / duration;
            // The curve t * (2 - t) eases out: at half the time, 0.5 * 1.5 = 0.75 of the way is
            // done.
            Transform.LocalPosition = Vector3.Lerp(start, end, (time * (2f - time)).Clamp01());
            yield return null;
        }
        // The loop stops before it writes a ratio of 1, and a duration of 0 skips it, so the end
        // is set here.
        Transform.LocalPosition = end;
    }

    protected override void OnEnable() => StartMoving();
}
