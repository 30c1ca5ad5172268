namespace Zelk.XR;

/// <summary>Smooths a value that trembles: the faster it really moves, the less it lags behind.</summary>
public sealed class OneEuroFilter
{
    /// <summary>How much of a change of speed is believed, in Hz.</summary>
    public const float DCutOff = 1f;

    private const float ShortestStep = 1e-5f;

    private (float Dt, float Value, float Derivative) _prev;

    /// <summary>How much faster it follows for each unit of speed.</summary>
    public float Beta { get; set; }

    /// <summary>How fast it follows what stands still, in Hz.</summary>
    public float MinCutoff { get; set; }

    public XRSystemSettings.FilterSettings Settings
    {
        set => (MinCutoff, Beta) = (value.minCutoff, value.beta);
    }

    /// <summary>Begins at a value, as if it had stood there for long.</summary>
    public void StartAt(float value) => _prev = (0f, value, 0f);

    public float Step(float dt, float x)
    {
        if (dt < ShortestStep) return _prev.Value;
        var speed = (x - _prev.Value) / dt;
        var derivative = _prev.Derivative + Alpha(dt, DCutOff) * (speed - _prev.Derivative);
        var cutoff = MinCutoff + Beta * MathF.Abs(derivative);
        var value = _prev.Value + Alpha(dt, cutoff) * (x - _prev.Value);
        _prev = (dt, value, derivative);
        return value;
    }

    public static float Alpha(float t_e, float cutoff)
    {
        var r = MathF.Tau * cutoff * t_e;
        return r / (r + 1f);
    }
}
