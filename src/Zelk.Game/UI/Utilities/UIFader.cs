/*
 * Sets the group's alpha to 0 on enable and raises it to 1 in a routine, after an optional delay.
 * FadeIn starts from whatever alpha the group has when called, so OnEnable must clear it first.
 */
using System.Collections;

namespace Zelk.UI;

/// <summary>Lets a group appear softly whenever it is switched on.</summary>
public sealed class UIFader : Behaviour
{
    public CanvasGroup? _canvasGroup;
    public float _fadeInDuration = 1f, _delayBeforeStart;

    public void FadeIn()
    {
        if (_canvasGroup.IsAlive()) StartRoutine(FadeCanvasGroup(_canvasGroup, _canvasGroup.Alpha, 1f, _fadeInDuration));
    }

    public IEnumerator FadeCanvasGroup(CanvasGroup group, float start, float end, float duration)
    {
        if (_delayBeforeStart > 0f) yield return new WaitSeconds(_delayBeforeStart);
        for (var counter = 0f; counter < duration;)
        {
            // Counting before the write lets the last pass reach a ratio of 1, so the fade lands
            // on its end value.
            counter += Clock.Delta;
            group.Alpha = MathUtils.LerpClamped(start, end, (counter / duration).Clamp01());
            yield return null;
        }
    }

    protected override void OnEnable()
    {
        if (_canvasGroup.IsAlive()) _canvasGroup.Alpha = 0f;
        FadeIn();
    }
}
