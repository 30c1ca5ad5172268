namespace Zelk.Backgrounds;

/// <summary>For the calls of clips.</summary>
public sealed class EmitParticleEvent : Behaviour
{
    public ParticleSystem? particle;

    public void Emit() => particle.Alive()?.Emit(1);
}
