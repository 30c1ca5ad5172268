namespace Zelk.Rendering;

public sealed class ApplyGameplayColorToParticleSystem : SingleColourFollower
{
    /// <summary>Many particles lie over each other: together they reach the full colour.</summary>
    private const float Share = 0.5f;

    public ParticleSystem? particleSystemToColor;

    protected override void ApplyColor(GameplayColorBlend blend)
    {
        if (particleSystemToColor.IsAlive()) particleSystemToColor.StartColor = blend.GetColor(colorType) * Share;
    }
}
