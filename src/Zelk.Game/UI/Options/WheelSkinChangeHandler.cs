/*
 * Keeps the second look of two wedges as bits of one stored player value and offers each bit as a
 * choice between 0 and 1. UpdateOptions reads the bits into the controls, whose callbacks write
 * them back through ChangeValueForMask.
 */
namespace Zelk.UI;

/// <summary>Which of the wheel's wedges show their second look.</summary>
public sealed class WheelSkinChangeHandler : Behaviour
{
    private const int FirstWedge = 1, SecondWedge = 2;

    public ZuNavigableOptionMultiChoice? wedgeA, wedgeB;

    private static IPlayerValue? Stored => PlayerProfileStore.ActiveMenuProfile?.WedgeVisualAlt;

    public static int GetValueForMask(int mask) => (Stored.GetValue() & mask) != 0 ? 1 : 0;

    /// <summary>
    /// Touches only the bits of the mask: with 3 stored, choosing 0 for mask 2 leaves 1, and
    /// choosing 1 again restores 3.
    /// </summary>
    public static void ChangeValueForMask(int newValue, int mask) =>
        Stored.SetValue(newValue < 1 ? Stored.GetValue() & ~mask : Stored.GetValue() | mask);

    public void UpdateOptions()
    {
        Setup(wedgeA, FirstWedge);
        Setup(wedgeB, SecondWedge);
    }

    protected override void OnCreated()
    {
        foreach (var wedge in new[] { wedgeA, wedgeB })
            if (wedge.Alive()?.SceneObject.Get<ZuOptionValueResetter>() is { } resetter) resetter.onSetToDefaults += UpdateOptions;
    }

    protected override void OnEnable() => UpdateOptions();

    private static void Setup(ZuNavigableOptionMultiChoice? wedge, int mask) =>
        wedge.Alive()?.SetCallbacksAndValue(GetValueForMask(mask), new ZuNavigableOptionMultiChoice.Callbacks(
            static () => new IntRange(0, 2), static value => value == 0 ? "SkinSettings_Default" : "SkinSettings_Alternate", null,
            value => ChangeValueForMask(value, mask)));
}
