/*
 * Builds the child objects that draw the text and keeps them in step with the component. They are
 * made by DeepConstruct or, if the font system is not there yet, by a later late update. Creation
 * copies the text settings, and later changes arrive from the property setters through
 * ApplyToLayers. Colour, depth, palette and render mask are written anew in each late update. The
 * index in _layers fixes the role: 0 is the outline, 1 the white core, 2 the tinted face.
 */
namespace Zelk.UI;

public partial class TextCharacter : IDeepConstruct
{
    /// <summary>
    /// The layers share this name, and DestroyOrphanedLayers finds them by it, so no other child
    /// may have a name that starts so.
    /// </summary>
    private const string LayerName = "Layer_";

    /// <summary>In shares of the distance.</summary>
    private static readonly float[] LayerDistances = [0f, 0.75f, 1f];
    private static readonly int OutlineColor = ShaderIds.Of("_OutlineColor");
    private static readonly PropertyBlock Values = new();

    private CustomText[]? _layers;

    /// <summary>Makes the layers ahead of their use.</summary>
    public void DeepConstruct() => CreateLayersIfNeeded();

    public void CreateLayersIfNeeded()
    {
        if (_layers != null || FontAssetSystem.Instance == null)
            return;
        // Leftover layers would draw the text a second time behind the new ones' backs.
        DestroyOrphanedLayers();
        // Has to come before Align below, which hands Pivot on to the layers.
        Pivot = CalculatePivot(alignment);
        _layers = new CustomText[LayerDistances.Length];
        for (var i = 0; i < _layers.Length; i++)
            _layers[i] = MakeLayer(i == 0 ? "Number_Outline" : "Number");
        ShowLayers();
        ApplyToLayers(static (layer, me) =>
        {
            (layer.Text, layer.FontSize, layer.CharacterSpacing) = (me.text, me.fontSize, me.characterSpacing);
            layer.FontStyle = me.fontStyle;
            Align(layer, me);
        });
    }

    public void DestroyLayers()
    {
        foreach (var layer in _layers ?? [])
            DestroyNow(layer.Alive()?.SceneObject);
        _layers = null;
        DestroyOrphanedLayers();
    }

    /// <summary>Those that a copy of the object has brought along.</summary>
    public void DestroyOrphanedLayers()
    {
        // Runs backwards, so that a removed child does not shift those still to be visited.
        for (var i = Transform.ChildCount - 1; i >= 0; i--)
        {
            var child = Transform.GetChild(i).SceneObject;
            if (child.Name.StartsWith(LayerName, StringComparison.Ordinal))
                DestroyNow(child);
        }
    }

    protected override void OnLateUpdate()
    {
        // One lost layer condemns the whole set, which is then rebuilt in the same call if the
        // font system is there.
        if (_layers != null && !Array.TrueForAll(_layers, static l => l.IsAlive()))
            DestroyLayers();
        CreateLayersIfNeeded();
        if (_layers != null)
            UpdateLayers(_layers);
    }

    private static void Align(CustomText layer, TextCharacter me)
    {
        layer.Alignment = me.alignment;
        layer.RectTransform.Pivot = me.Pivot;
    }

    private CustomText MakeLayer(string font)
    {
        var o = new SceneObject(LayerName, Transform, typeof(RectTransform)) { Layer = SceneObject.Layer };
        if (Transform is RectTransform)
            o.RectTransform!.Stretch();
        var layer = o.Add<CustomText>();
        layer.FontName = font;
        layer.Wraps = false;
        o.Add<HdrMeshEffect>();
        return layer;
    }

    private void ShowLayers()
    {
        for (var i = 0; i < (_layers?.Length ?? 0); i++)
            _layers![i].SceneObject.SetActiveIfNeeded(i == 0 || !baseLayerOnly);
    }

    private void ApplyToLayers(Action<CustomText, TextCharacter> apply)
    {
        foreach (var layer in _layers ?? [])
            apply(layer, this);
    }

    private void UpdateLayers(CustomText[] layers)
    {
        var (shown, depth) = (color, distance);
        if (animateOnChange)
            Animate(ref shown, ref depth);
        Values.Clear();
        Values.SetColor(OutlineColor, shown);
        // Hidden layers are left out and catch up in the first late update after they show again.
        for (var i = 0; i < (baseLayerOnly ? 1 : layers.Length); i++)
        {
            var isCore = i == 1;
            var layer = layers[i];
            layer.Color = isCore ? Color.White.WithAlpha(shown.a) : shown;
            if (layer.Get<HdrMeshEffect>() is { } effect)
                (effect.ColorIndex, effect.Palette) = (isCore ? 0f : colorIndex, palette);
            // With a depth of 0.1 the layers lie at 0, 0.075 and 0.1.
            layer.Transform.LocalPosition = new Vector3(0f, 0f, depth * LayerDistances[i]);
            layer.TextRenderer.RenderingLayerMask = _renderingLayerMask;
            layer.TextRenderer.SetBlock(Values);
        }
    }

    private void Animate(ref Color shown, ref float depth)
    {
        var now = Clock.UnscaledTime;
        // Also notices a change that went past the property and straight to the field; the return
        // of the faces counts as a change, their going does not.
        if (Utils.UpdateValue(ref _baseLayerOnlyWas, baseLayerOnly) && !baseLayerOnly)
            _changedAtTime = now;
        var age = now - _changedAtTime;
        if (GlobalReferences.HasInstance && GlobalReferences.Instance.fontCharacterChangeJumpAnimation is { } jump)
            depth *= jump.Evaluate(age);
        // Stays at 0.5 until an age of 0.05 seconds, is 0.25 at 0.125 and ends at 0.2.
        var flash = 0.5f * ((0.2f - age) / 0.15f).Clamp01();
        shown = Color.Lerp(shown, Color.White, flash).WithAlpha(shown.a);
    }
}
