namespace Brenko.Engine;

/// <summary>Motions that are wanted often.</summary>
public static class Tweens
{
    /// <summary>Lets an object swell and swing back to the scale that it has.</summary>
    /// <param name="punch">What the first swing adds to the scale.</param>
    /// <param name="vibrato">Swings a second.</param>
    /// <param name="elasticity">How far it swings to the other side: 0 not at all, 1 as far.</param>
    public static Tween PunchScale(Transform target, Vector3 punch, float seconds, int vibrato = 10, float elasticity = 1f)
    {
        var swings = Math.Max((int)(vibrato * seconds), 2);
        var rest = Vector3.One;
        return new Tween(Begin, Swing, 1f, seconds, Ease.Linear) { Owner = target };

        float Begin()
        {
            rest = target.LocalScale;
            return 0f;
        }

        void Swing(float share)
        {
            var swing = share >= 1f ? 0f : MathF.Sin(share * swings * MathF.PI) * (1f - share);
            target.LocalScale = rest + punch * (swing < 0f ? swing * elasticity : swing);
        }
    }
}
