namespace Zelk.UI;

/// <summary>Lets a button jump when something happens to it.</summary>
public class TweenCommonAnims : Behaviour
{
    private const float Seconds = 0.3f;
    private const float SwingsPerSecond = 10f;

    public Transform? target;

    private Tween? _punch;
    private float _progress;

    public void DoScalePunchUp() => DoScalePunch(0.1f);

    public void DoScalePunchDown() => DoScalePunch(-0.1f);

    /// <summary>Swings round its scale, by so much at first, and ends where it began.</summary>
    public void DoScalePunch(float toScale)
    {
        // One that still swings ends first, so that the scale does not wander.
        _punch?.Complete();
        if (!target.IsAlive())
            return;
        var (swinging, rest) = (target, target.LocalScale);
        _progress = 0f;
        _punch = new Tween(() => _progress, Swing, 1f, Seconds, Ease.Linear) { Owner = target }.Play();

        void Swing(float t)
        {
            _progress = t;
            var swing = MathF.Sin(t * Seconds * SwingsPerSecond * MathF.PI) * (1f - t);
            swinging.LocalScale = rest + new Vector3(toScale * swing);
        }
    }
}
