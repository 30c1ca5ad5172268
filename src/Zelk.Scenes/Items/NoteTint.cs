/*
 * Watches the player's colour for one kind of note on every update, and repaints its shape and
 * reports a change only when that colour differs from the last.
 */
using Zelk.Framework;
using Zelk.Services;

namespace Zelk.Scenes;

/// <summary>Gives a shape the colour that the player's notes of one kind have.</summary>
internal sealed class NoteTint : Behaviour, IRedrawnWhenChanged
{
    private static readonly int ColorId = ShaderIds.Of("_Color");

    public NoteColorType noteType;

    [NotStored] private Material? _own;
    [NotStored] private Vector3 _shown;
    [NotStored] private bool _hasChanged;

    /// <summary>
    /// Reading clears the flag, so one change is reported once.
    /// </summary>
    public bool TakeChange()
    {
        var hasChanged = _hasChanged;
        _hasChanged = false;
        return hasChanged;
    }

    protected override void OnUpdate()
    {
        var color = ColorValueWrapper.GetColorValueWrapper(noteType, (PlayerProfileStore.ActiveMenuProfile?.EnableColorOverrides).GetValue());
        // The renderer is checked first: without a material the new colour is not noted as shown,
        // and is tried again next time.
        if (SceneObject.Get<MeshRenderer>() is not { SharedMaterial: { } material } renderer || !Utils.UpdateValue(ref _shown, color.HSL)) return;
        // A copy, so that others with the shared material keep their colour.
        if (_own == null) renderer.SharedMaterial = _own = new Material(material);
        _hasChanged = true;
        // Small as it is, it has to shine.
        const float bright = 2.1f;
        var rgb = ColorUtils.HSLAToRGBA(color.Hue, color.Saturation, color.Lightness, 1f);
        _own.SetColor(ColorId, new Color(rgb.r * bright, rgb.g * bright, rgb.b * bright));
    }
}
