/*
 * Starts the particle system somewhat advanced, then plays and stops it as the object is enabled
 * and disabled, unless dontControlParticle is set.
 */
namespace Zelk.Backgrounds;

/// <summary>Lets the particles of a background run while they are seen.</summary>
public sealed class BackgroundParticleSystem : Behaviour
{
    private const float LeastLead = 1f, MostLead = 3f;

    public BackgroundAssetInstance? instance;
    public ParticleSystem? particleSystem;
    public bool dontControlParticle;

    /// <summary>They don't all begin empty.</summary>
    protected override void OnStart()
    {
        // Leaves before the lookup below, so an unassigned particleSystem stays null and the other
        // hooks do nothing.
        if (Layers.IsHeightmapLayer(SceneObject.Layer)) return;
        particleSystem = particleSystem.Alive() ?? Get<ParticleSystem>();
        if (dontControlParticle || particleSystem == null) return;
        // The lead is drawn between 1 and 3: a draw of 0.5 gives 2.
        particleSystem.Simulate(MathUtils.LerpClamped(LeastLead, MostLead, Random.Shared.NextSingle()), restart: false);
        particleSystem.Play();
    }

    protected override void OnEnable()
    {
        // The field may still be null here if OnStart hasn't looked it up yet; the pattern then
        // doesn't match.
        if (!dontControlParticle && particleSystem.Alive() is { IsPlaying: false } particles) particles.Play();
    }

    protected override void OnDisable()
    {
        if (!dontControlParticle && particleSystem.Alive() is { IsPlaying: true } particles) particles.Stop();
    }
}
