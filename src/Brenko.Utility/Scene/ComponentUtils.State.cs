/*
 * Reads and switches the state of behaviours, particle systems and the scene objects that hold
 * components. Behaviours and particle systems are tested for being alive first, so a missing or
 * destroyed one is left alone or reads as false. The methods about scene objects go through
 * GetSceneObject, which turns a dead component into null, and work on that result.
 */
namespace Brenko.Utility;

public static partial class ComponentUtils
{
    public static void SetBehaviourEnabled(this Behaviour? behaviour, bool value)
    {
        if (behaviour.IsAlive())
            behaviour.Enabled = value;
    }

    public static bool GetBehaviourEnabled(this Behaviour? behaviour) => behaviour.IsAlive() && behaviour.Enabled;

    /// <summary>
    /// The name without parentheses is the behaviour's own property, so this does not call itself.
    /// </summary>
    public static bool IsActiveAndEnabled(this Behaviour? behaviour) =>
        behaviour.IsAlive() && behaviour.IsActiveAndEnabled;

    public static bool IsSceneObjectActiveSelf(this Component? component) =>
        GetSceneObject(component).IsSceneObjectActiveSelf();

    public static bool IsSceneObjectActiveInHierarchy(this Component? component) =>
        GetSceneObject(component) is { ActiveInHierarchy: true };

    public static void SetSceneObjectActiveIfNeeded(this Component? component, bool active) =>
        GetSceneObject(component).SetActiveIfNeeded(active);

    public static void DestroySceneObjectImmediate(this Component? component) =>
        EngineObject.DestroyNow(GetSceneObject(component));

    public static bool IsPartOfScene(this Component? component) => GetSceneObject(component).IsPartOfScene();

    public static void StopSystem(this ParticleSystem? system, bool withChildren = true) =>
        system.Alive()?.Stop(withChildren);

    /// <summary>Starts or stops it with all systems below, unless it is in that state already.</summary>
    public static void PlayOrStopParticle(this ParticleSystem? system, bool play)
    {
        // Callers can pass the wanted state repeatedly; Play or Stop runs only when IsPlaying
        // differs from it.
        if (!system.IsAlive() || system.IsPlaying == play)
            return;
        if (play)
            system.Play();
        else
            system.Stop();
    }
}
