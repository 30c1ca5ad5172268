namespace Zelk.Backgrounds;

/// <summary>How far something in a background has come to life.</summary>
public enum ActivationState
{
    NeverActivated = 0,
    FirstActivation = 1,
    SubsequentActivation = 2,
    Activated = 3,
    Deactivating = 4,
    Deactivated = 5,
    Unknown = 6,
}
