using Zelk.XR;

namespace Zelk.Tests;

/// <summary>What the player wears while a test asks how the game looks then.</summary>
internal static class Wearing
{
    /// <param name="rig">Stands for the player, for who needs a place in the room.</param>
    public static void Headset(XRPlayerRig? rig = null)
    {
        var system = XRSystem.Instance ?? new XRSystem();
        if (rig is not null) system.UseRig(rig.SceneObject);
        system.ChangeConnection(true);
    }

    public static void Nothing() => XRSystem.Instance?.ChangeConnection(false);
}
