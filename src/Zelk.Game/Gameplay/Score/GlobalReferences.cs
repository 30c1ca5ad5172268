/*
 * Holds shared settings in one current object, which is put in place by SetInstance. The
 * multiplier tables are derived from multiplierRanges and rebuilt after each load.
 */
namespace Zelk.Gameplay;

/// <summary>Settings that several parts of the game share, the multiplier table among them.</summary>
[StoredType("GlobalReferences")]
public sealed partial class GlobalReferences : DataAsset, IStoredCallbacks
{
    public SceneObject? blockerCanvasTemplate;
    /// <summary>
    /// An increase takes effect after its own step: two ranges with an increase of 1 each give
    /// multipliers 1, 2 and 3, the last on a closing step one base point long.
    /// </summary>
    public MultiplierRange[] multiplierRanges = [];
    public WheelVisualProperties wheelVisualProperties;
    public Color[]? multiplierTextColors;

    /// <summary>Of the bars of waveforms.</summary>
    public Material? spectrumQuadMaterial;
    public Curve? fontCharacterChangeJumpAnimation;
    public Curve? easeInOutCurve;
    public Curve? messageImpulseCurve;
    public Color defaultBackgroundUIColor;

    private static GlobalReferences? _instance;

    static GlobalReferences() => StaticState.OnReset(static () => _instance = null);

    public static bool HasInstance => _instance.IsAlive();

    /// <summary>
    /// Null while none is set, despite its type, so callers ask HasInstance first.
    /// </summary>
    public static GlobalReferences Instance => _instance!;

    public static void SetInstance(GlobalReferences? instance) => _instance = instance;

    void IStoredCallbacks.OnBeforeSerialize()
    {
    }

    void IStoredCallbacks.OnAfterDeserialize() => BuildMultiplierTable();

    public struct WheelVisualProperties
    {
        /// <summary>In degrees per second.</summary>
        public FloatRange fadeToSpinColourRange;
    }
}
