namespace Zelk.Backgrounds;

/// <summary>Shows a particle in place of each child: many still objects for the price of one.</summary>
public sealed class SpawnParticlesAtChildPositions : BackgroundBehaviour
{
    /// <summary>One of the children itself.</summary>
    public ParticleSystem? spawnOnSystem;

    protected override void OnActivatingBackgroundAsset()
    {
        if (spawnOnSystem.Alive() is not { } system) return;
        system.Play();
        var wanted = Transform.ChildCount - 1;
        var isNew = system.ParticleCount == 0;
        if (system.ParticleCount < wanted)
            system.Emit(new EmitParams(Vector3.Zero, Rotation: Vector3.Zero), wanted - system.ParticleCount);
        system.Limit(wanted);

        var (here, sphere) = (GetUnwrappedPoint(), GetSphereSizeSettings());
        var onSphere = here.WrappedAroundSphere(sphere);
        system.Transform.SetWorldOrientedPoint(onSphere);
        var next = 0;
        for (var i = 0; i < Transform.ChildCount && next < system.ParticleCount; i++)
        {
            var child = Transform.GetChild(i);
            if (child == system.Transform) continue;
            var place = here.TransformPoint(child.GetLocalOrientedPoint()).WrappedAroundSphere(sphere);
            var local = onSphere.InverseTransformPoint(place);
            ref var particle = ref system.Particles[next++];
            (particle.position, particle.rotation) = (local.Position, Rotation.ToEuler(local.Rotation));
        }
        if (!isNew) return;
        // They look as if they had been there for a while.
        system.Simulate(1f + Random.Shared.NextSingle(), restart: false);
        system.Simulate(2f + Random.Shared.NextSingle(), restart: false);
    }
}
