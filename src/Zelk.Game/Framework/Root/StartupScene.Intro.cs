/*
 * Decides when the intro may start and when it is over. While it is waited for, OnUpdate calls
 * SampleFrame and then asks HasSteadyFrameRate, until StartAnimation ends the sampling.
 */
namespace Zelk.Framework;

/// <summary>The intro begins when the pictures come evenly, for it would stumble before.</summary>
public sealed partial class StartupScene
{
    private const float SamplingSeconds = 2f, SlowFrame = 0.1f;
    private const int FewestSamples = 5, MostRecent = 6, EnoughSamples = 100;

    private readonly GrowingList<float> _frameTimes = new();
    private float? _samplesSince;

    private bool HasSteadyFrameRate
    {
        get
        {
            if (_samplesSince is not { } since || Clock.UnscaledTime - since < SamplingSeconds || _frameTimes.Count < FewestSamples) return false;
            // On a machine that stays slow the intro would never start, so after more than 100
            // samples it starts anyway.
            if (_frameTimes.ActiveRange.max > EnoughSamples) return true;
            foreach (var time in _frameTimes)
                if (time > SlowFrame) return false;
            return true;
        }
    }

    /// <summary>
    /// A missing animator counts as done, so that a scene without an intro does not hang here.
    /// </summary>
    private bool IsAnimationDone =>
        !_animator.IsAlive() || _animator.GetCurrentStateInfo().IsName("Done") || _animationTimer > animationLength;

    private void SampleFrame()
    {
        _frameTimes.RemoveBeforeIndex(_frameTimes.ActiveRange.max - MostRecent);
        _frameTimes.Add(Clock.UnscaledDelta);
        _samplesSince ??= Clock.UnscaledTime;
    }

    private void StartAnimation()
    {
        (_hasStartedAnimation, _animationTimer) = (true, 0f);
        startupAnimationObject.Alive()?.SetActive(true);
        _animator = startupAnimationObject.Alive()?.FindInDescendants<Animator>();
        _animator?.Play("Intro");
    }
}
