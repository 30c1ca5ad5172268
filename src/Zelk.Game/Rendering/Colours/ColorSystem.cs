namespace Zelk.Rendering;

/// <summary>Keeps the colours of all palettes where shaders find them.</summary>
public partial class ColorSystem : GameSystemSingleton<ColorSystem, ColorSystemSettings>
{
    /// <summary>The buffer has room for so many palettes.</summary>
    public const int MostPalettes = 32;

    /// <summary>One entry as shaders read it.</summary>
    public readonly record struct PaletteColorValues(Vector4 Color, Vector4 OtherValues);

    private static readonly int GlobalPaletteColorsId = ShaderIds.Of("_GlobalPaletteColors");
    private static readonly int HighlightColorId = ShaderIds.Of("_MenuPaletteHighlightColor");
    private static readonly int GrabDesaturationId = ShaderIds.Of("_MenuPaletteGrabDesaturation");
    private static readonly int HighlightBackOffsetId = ShaderIds.Of("_MenuPaletteHighlightBackOffset");

    // One more, because a blend looks at the entry behind its own.
    private readonly PaletteColorValues[] _globalPaletteColors =
        new PaletteColorValues[MostPalettes * ColorPalette.MostColors + 1];
    private readonly GpuBuffer _buffer = new();
    private PaletteConfig? _currentEquippedPalette;

    /// <summary>Until there are palettes all is white: the game's name is seen before that.</summary>
    public ColorSystem()
    {
        Array.Fill(_globalPaletteColors, new PaletteColorValues(Vector4.One, Vector4.Zero));
        ShowColors();
    }

    protected override void InitSettings_Internal()
    {
        if (Settings == null)
            return;
        AssignColorPalettes();
        StartNoteColors();
    }

    protected override void Shutdown_Internal()
    {
        StopNoteColors();
        EngineObject.DestroyNow(_buffer);
    }

    public override void UpdateInitialised()
    {
        var worn = ItemSystem.Instance?.Palettes.GetEquippedOrDefault(PlayerProfileStore.ActiveMenuProfileIndex, null);
        var hasChanged = _currentEquippedPalette != worn;
        _currentEquippedPalette = worn;
        if (Settings?.accuracyPalette.Alive() is { } accuracy)
        {
            var isBright = PlayerSettingsProfileStore.Instance is { PlusJudgementAsBrightColor: true };
            hasChanged |= Utils.UpdateValue(ref accuracy.currentPaletteIndex, isBright ? 1 : 0);
        }
        if (hasChanged) AssignColorPalettes();
    }

    /// <summary>
    /// Numbers the palettes and writes their colours down. A palette with fewer than eight repeats its last.
    /// </summary>
    public void AssignColorPalettes()
    {
        var worn = ItemSystem.Instance?.Palettes.GetEquippedOrDefault(PlayerProfileStore.MainPlayerProfileIndex, null);
        for (var i = 0; i < Math.Min(Settings?.ColorPalettes.Length ?? 0, MostPalettes); i++)
        {
            if (Settings!.ColorPalettes[i].Alive() is not { } palette) continue;
            palette.GlobalPaletteIndex = i;
            var colors = i == 0 && worn is { menuColours.Length: > 0 } ? worn.menuColours : palette.Colors;
            for (var slot = 0; slot < ColorPalette.MostColors; slot++)
            {
                Vector4 color = colors.GetClampedElementOrDefault(slot);
                _globalPaletteColors[i * ColorPalette.MostColors + slot] =
                    new PaletteColorValues(color, OtherValuesOf(i, slot));
            }
        }

        ShowColors();
        ShaderGlobals.SetVector(HighlightColorId, worn?.highlightColor ?? Color.White);
        ShaderGlobals.SetFloat(GrabDesaturationId, worn?.grabDesaturation ?? 0f);
        ShaderGlobals.SetVector(HighlightBackOffsetId,
            new Vector4(worn?.highlightBackOffset ?? PaletteConfig.MenuPaletteHighlightBackOffsetDefault, 0f));
    }

    /// <summary>A colour as the interface shows it; white before there are any.</summary>
    public static Color GetPaletteCoor(ColorPalette? palette, int index)
    {
        if (Instance == null || Settings == null)
            return Color.White;
        var entry = (palette.Alive()?.GlobalPaletteIndex ?? 0) * ColorPalette.MostColors +
            index.Clamp(0, ColorPalette.MostColors - 1);
        Color color = Instance._globalPaletteColors[entry].Color;
        return color.WithAlpha(1f);
    }

    private void ShowColors()
    {
        _buffer.SetData<PaletteColorValues>(_globalPaletteColors);
        ShaderGlobals.SetBuffer(GlobalPaletteColorsId, _buffer);
    }

    // The first colours of the default palette each have an effect of their own: grabbed frame, highlight, selection.
    private static Vector4 OtherValuesOf(int palette, int slot) => (palette, slot) switch
    {
        (0, 0) => Vector4.UnitX,
        (0, 1) => Vector4.UnitY,
        (0, 2) => Vector4.UnitZ,
        _ => Vector4.Zero,
    };
}
