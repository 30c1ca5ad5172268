/*
 * Gives a component a stored switch; flipping it runs the enable or disable hook, if the object's
 * state allows.
 */
namespace Brenko.Engine;

/// <summary>A component with a switch of its own.</summary>
public abstract class Behaviour : Component
{
    [Stored] private bool _enabled = true;

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            // Unhook leaves routines running, which deactivating the object would stop.
            if (value) RefreshHooks();
            else Unhook();
        }
    }

    public bool IsActiveAndEnabled => _enabled && !IsDestroyed && SceneObject.ActiveInHierarchy;

    private protected override bool IsSwitchedOn => _enabled;
}
