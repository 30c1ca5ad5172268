namespace Zelk.UI;

/// <summary>Setters of graphics: they mark a graphic for building only when the value is another one.</summary>
public static class MaskableGraphicValueUpdaterExtension
{
    public static void UpdateReferenceAndMakeDirty<T>(this MaskableGraphic graphic, ref T? field, T? newValue) where T : class
    {
        if (Utils.SetIfDifferent(ref field, newValue))
            graphic.MakeDirty();
    }

    public static void UpdateValueAndMakeDirty<T>(this MaskableGraphic graphic, ref T field, T newValue) where T : struct
    {
        if (Utils.UpdateStruct(ref field, newValue))
            graphic.MakeDirty();
    }

    /// <summary>Marks the vertices only, and only when the value moves by more than a thousandth.</summary>
    internal static void UpdateShapeValue(this MaskableGraphic graphic, ref float field, float newValue)
    {
        if (!(MathF.Abs(newValue - field) > 0.001f))
            return;
        field = newValue;
        graphic.SetVerticesDirty();
    }

    private static void MakeDirty(this MaskableGraphic graphic)
    {
        graphic.SetMaterialDirty();
        graphic.SetVerticesDirty();
    }
}
