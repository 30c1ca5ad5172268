namespace Brenko.Engine;

/// <summary>A colour over the graphic that fades in time: it touches neither the graphic's own colour nor its mesh.</summary>
public abstract partial class Graphic
{
    private Color _tint = Color.White, _tintFrom, _tintTo;
    private double _tintStart;
    private float _tintSeconds;

    /// <param name="unscaled">Goes on while scaled time stands still.</param>
    public void CrossFadeColor(Color target, float seconds, bool unscaled = true, bool withAlpha = true)
    {
        if (!withAlpha) target = target.WithAlpha(_tint.a);
        CanvasFades.Remove(this);
        if (_tint == target) return;
        _tintFrom = _tint;
        _tintTo = target;
        _tintSeconds = seconds;
        _tintStart = unscaled ? Clock.UnscaledNow : Clock.Now;
        if (seconds <= 0f || !IsActiveAndEnabled) SetTint(target);
        else CanvasFades.Add(this, unscaled);
    }

    public void CrossFadeAlpha(float alpha, float seconds, bool unscaled = true) =>
        CrossFadeColor(_tint.WithAlpha(alpha), seconds, unscaled);

    /// <returns>Whether the fade goes on.</returns>
    internal bool StepFade(double now)
    {
        var t = IsActiveAndEnabled ? (float)((now - _tintStart) / _tintSeconds) : 1f;
        SetTint(Color.Lerp(_tintFrom, _tintTo, t));
        return t < 1f;
    }

    private void SetTint(Color tint)
    {
        _tint = tint;
        ShowTint();
    }

    protected void ApplyTint() => CanvasRenderer.Color = RendererTint;

    private protected virtual void ShowTint()
    {
        if (_renderer.IsAlive()) ApplyTint();
    }

    /// <summary>What the renderer multiplies by: the tint, and the light beyond what vertices can carry.</summary>
    private protected Color RendererTint
    {
        get
        {
            var brightness = Brightness;
            return new Color(_tint.r * brightness, _tint.g * brightness, _tint.b * brightness, _tint.a);
        }
    }
}
