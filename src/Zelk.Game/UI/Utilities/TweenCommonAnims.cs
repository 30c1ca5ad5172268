namespace Zelk.UI;

/// <summary>Lets a button jump when something happens to it.</summary>
public class TweenCommonAnims : Behaviour
{
    private const float Seconds = 0.3f;

    public Transform? target;

    private Tween? _punch;

    public void DoScalePunchUp() => DoScalePunch(0.1f);

    public void DoScalePunchDown() => DoScalePunch(-0.1f);

    /// <summary>Swings round its scale, by so much at first, and ends where it began.</summary>
    public void DoScalePunch(float toScale)
    {
        // One that still swings ends first, so that the scale does not wander.
        _punch?.Complete();
        _punch = target.IsAlive() ? Tweens.PunchScale(target, new Vector3(toScale), Seconds).Play() : null;
    }
}
