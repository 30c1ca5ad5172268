/*
 * Tests and transitions for ActivationState, shared by instances and their behaviours, and a
 * shorthand for making a Reference.
 */
namespace Zelk.Backgrounds;

public static class BackgroundAssetInstanceHelper
{
    /// <summary>
    /// Also true while activating or deactivating, so it doesn't keep out a nested call by itself.
    /// </summary>
    public static bool CanActivate(this ActivationState state) => state != ActivationState.Activated;

    public static bool IsActivated(this ActivationState state) => state == ActivationState.Activated;

    /// <summary>
    /// Compares by order, so it depends on the sequence in which the enum declares its members.
    /// </summary>
    public static bool HasActivatedOnce(this ActivationState state) =>
        state is >= ActivationState.FirstActivation and <= ActivationState.Deactivated;

    public static bool IsActivating(this ActivationState state) =>
        state is ActivationState.FirstActivation or ActivationState.SubsequentActivation;

    public static bool IsActivatedOrIsActivating(this ActivationState state) =>
        state.IsActivated() || state.IsActivating();

    /// <summary>
    /// Activated has no next state and gives Unknown; ActivateAsset returns before it could ask for
    /// that.
    /// </summary>
    public static ActivationState NextActivationState(this ActivationState state) => state switch
    {
        ActivationState.NeverActivated => ActivationState.FirstActivation,
        ActivationState.Activated => ActivationState.Unknown,
        _ => ActivationState.SubsequentActivation,
    };

    public static BackgroundAssetInstance.Reference GetReference(this BackgroundAssetInstance? instance) =>
        new(instance);
}
