/*
 * Ties three options to the active menu profile: two switch one bit each of a shared number, and
 * the third stores the name of a material by its pack. Enabling fills all three, a reset to
 * defaults fills them again, and a change of loaded packs rebuilds the material choice alone. That
 * choice works by position in a list, while the profile keeps the name.
 */
namespace Zelk.UI;

/// <summary>Which of the wheel's wedges show their second look, and which of the materials that packs bring the wheel wears.</summary>
public sealed class WheelSkinChangeHandler : Behaviour
{
    private const int FirstWedge = 1, SecondWedge = 2;

    public ZuNavigableOptionMultiChoice? wedgeA, wedgeB;

    /// <summary>Seen only while there is something to choose.</summary>
    public ZuNavigableOptionMultiChoice? wheelAltMaterialType;

    /// <summary>
    /// Option value n stands for entry n - 1, as value 0 is the usual material. The callbacks read
    /// this list when they run, so its order must match what the option was last set up with.
    /// </summary>
    [NotStored] private readonly List<string> _equipableSkinAlternates = [];

    private static IPlayerValue? Stored => PlayerProfileStore.ActiveMenuProfile?.WedgeVisualAlt;

    private static IPlayerStringValue? StoredMaterial => PlayerProfileStore.ActiveMenuProfile?.WheelMaterialAlt;

    public static int GetValueForMask(int mask) => (Stored.GetValue() & mask) != 0 ? 1 : 0;

    /// <summary>
    /// Touches only the bit in the mask: with 3 stored, switching off mask 2 leaves 1, and
    /// switching it on again gives 1 | 2 = 3.
    /// </summary>
    public static void ChangeValueForMask(int newValue, int mask) =>
        Stored.SetValue(newValue < 1 ? Stored.GetValue() & ~mask : Stored.GetValue() | mask);

    public void UpdateOptions()
    {
        Setup(wedgeA, FirstWedge);
        Setup(wedgeB, SecondWedge);
        UpdateMaterialAlternate();
    }

    protected override void OnCreated()
    {
        foreach (var option in new[] { wedgeA, wedgeB, wheelAltMaterialType })
            if (option.Alive()?.SceneObject.Get<ZuOptionValueResetter>() is { } resetter) resetter.onSetToDefaults += UpdateOptions;
    }

    protected override void OnEnable()
    {
        UpdateOptions();
        AssetBundleSystem.OnLoadedDLCChanged += UpdateMaterialAlternate;
    }

    protected override void OnDisable() => AssetBundleSystem.OnLoadedDLCChanged -= UpdateMaterialAlternate;

    /// <summary>
    /// The range leaves out its upper end, so the choices are 0 and 1, just what GetValueForMask
    /// returns.
    /// </summary>
    private static void Setup(ZuNavigableOptionMultiChoice? wedge, int mask) =>
        wedge.Alive()?.SetCallbacksAndValue(GetValueForMask(mask), new ZuNavigableOptionMultiChoice.Callbacks(
            static () => new IntRange(0, 2), static value => value == 0 ? "SkinSettings_Default" : "SkinSettings_Alternate", null,
            value => ChangeValueForMask(value, mask)));

    private void UpdateMaterialAlternate()
    {
        if (!wheelAltMaterialType.IsAlive()) return;
        _equipableSkinAlternates.Clear();
        foreach (var pack in AssetBundleSystem.LoadedPacks)
            if (pack.Config!.WheelMaterials.Any()) _equipableSkinAlternates.AddUnique(pack.Config.awardsVisualAlternate);
        wheelAltMaterialType.SceneObject.SetActive(_equipableSkinAlternates.Count > 0);
        // A stored name that no loaded pack offers has index -1, and adding 1 makes that 0, the
        // usual material. The second entry has index 1 and shows as value 2.
        wheelAltMaterialType.SetCallbacksAndValue(_equipableSkinAlternates.IndexOf(StoredMaterial?.Value ?? "") + 1,
            new ZuNavigableOptionMultiChoice.Callbacks(
                () => new IntRange(0, _equipableSkinAlternates.Count + 1), GetMaterialName, null,
                value => StoredMaterial.SetValue(value == 0 ? "" : _equipableSkinAlternates[value - 1])));
    }

    /// <summary>A pack that the texts do not know says itself what its material is called.</summary>
    private string GetMaterialName(int value)
    {
        if (value == 0) return "Settings_Usual";
        var name = _equipableSkinAlternates[value - 1];
        var key = "WheelMaterialAlt_" + name;
        return TranslationSystem.Instance?.GetTranslationLookup(key, false).IsValid == true ? key : SdfText.Plain(name);
    }
}
