/*
 * Puts the chosen attachment and its further pieces on bones of the figure, and takes them off
 * again. UpdateModelInternal calls UpdateAttachment on every model update, which OnUpdate asks for
 * each frame; a true result makes UpdateModel call UpdateAttachmentTransform, which places the
 * pieces. The renderers of what is worn are also handed to the ClippableMeshRenderer, beside those
 * it had at first.
 */
namespace Zelk.UI;

/// <summary>What the figure wears.</summary>
public sealed partial class MenuCharacterAnimationHandler
{
    private static readonly int AlphaId = ShaderIds.Of("_Alpha"), BaseColorId = ShaderIds.Of("_BaseColor");

    private readonly List<(SceneObject Instance, IMenuAssistantAttachmentConfig Config)> _currentAttachmentInstances = [];
    private readonly AssetScopeGroup _attachmentScopeGroup = new();
    [NotStored] private MenuAssistantAttachmentConfig? _currentAttachment;
    [NotStored] private ParentComponentGetter<ClippableMeshRenderer> _parentClippableRenderer;
    [NotStored] private Renderer[]? _originalClippableRenderers;

    /// <summary>Takes off what was worn at once, and puts the new thing on as soon as it is loaded.</summary>
    private bool UpdateAttachment(MenuAssistantAttachmentConfig? wanted)
    {
        if (wanted?.template.HasAsset() != true) wanted = null;
        if (wanted == _currentAttachment) return false;
        // Stays null until the wanted thing is loaded, so the comparison above fails on each
        // update and loading is checked again. Once it is set, updates end there.
        _currentAttachment = null;
        foreach (var (worn, _) in _currentAttachmentInstances) EngineObject.DestroyNow(worn);
        _currentAttachmentInstances.Clear();
        _attachmentScopeGroup.ChangeReferences([.. wanted?.References ?? []]);

        using var renderers = ListPool<Renderer>.GetBorrowBlock();
        using var renderersBaseColor = ListPool<Renderer>.GetBorrowBlock();
        if (wanted != null && wanted.IsLoaded())
        {
            _currentAttachment = wanted;
            AddAttachment(wanted, renderers.List, renderersBaseColor.List);
            foreach (var further in wanted.additionalAttachments) AddAttachment(further, renderers.List, renderersBaseColor.List);
        }
        if (_parentClippableRenderer.GetValue(this) is not { } clipping) return true;
        // Taken once, before the first overwrite. Building on the current renderers instead would
        // pile up those of things taken off: with 3 of the body and 1 of a hat, a change of hats
        // gives 4 again, not 5.
        _originalClippableRenderers ??= [.. clipping.meshRenderers];
        clipping.meshRenderers = [.. _originalClippableRenderers, .. renderers.List];
        clipping.meshRenderersWithBaseColorAlpha = [.. renderersBaseColor.List];
        return true;
    }

    private void AddAttachment(IMenuAssistantAttachmentConfig config, List<Renderer> renderers, List<Renderer> renderersBaseColor)
    {
        // A missing bone or a template that isn't loaded leaves out this piece alone; the others
        // still go on.
        if (FindBone(armatureScaler.Alive(), config.AttachmentBone) is not { } bone || !config.Template.TryGetLoadedAsset(out var template)) return;
        var worn = SceneObject.Instantiate(template, bone);
        _currentAttachmentInstances.Add((worn, config));
        Prepare(worn.Transform, armatureScaler!.SceneObject.Layer, renderers, renderersBaseColor);
    }

    /// <summary>It is drawn with the figure, right over it.</summary>
    private void Prepare(Transform part, int layer, List<Renderer> renderers, List<Renderer> renderersBaseColor)
    {
        part.SceneObject.Layer = layer;
        if (part.SceneObject.Get<Renderer>() is { SharedMaterial: { } material } renderer)
        {
            if (mainMesh.Alive()?.Get<MeshRenderer>() is { } body) (renderer.SortingLayer, renderer.SortingOrder) = (body.SortingLayer, body.SortingOrder + 1);
            // The alpha float is asked for first, so a material with both properties lands only in
            // the first list. One with neither lands in no list, and the clipping isn't told of
            // it.
            if (material.HasFloat(AlphaId)) renderers.Add(renderer);
            else if (material.HasColor(BaseColorId)) renderersBaseColor.Add(renderer);
        }
        for (var i = 0; i < part.ChildCount; i++) Prepare(part.GetChild(i), layer, renderers, renderersBaseColor);
    }

    private static Transform? FindBone(Transform? from, string name)
    {
        // Searches depth first, the starting transform included, so of two bones with the same
        // name the one met first wins.
        if (from is null || from.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) return from;
        for (var i = 0; i < from.ChildCount; i++)
            if (FindBone(from.GetChild(i), name) is { } found) return found;
        return null;
    }

    /// <summary>Figures have heads of different sizes: the first place whose prefix the figure's English name has.</summary>
    private void UpdateAttachmentTransform()
    {
        if (_currentAttachment is null || _currentAssistantConfig is not { } figure) return;
        var name = figure.title.GetTranslationForLanguage(SupportedLanguage.English);
        if (name == "") name = figure.title.Key ?? "";
        foreach (var (worn, config) in _currentAttachmentInstances)
            foreach (var place in config.TransformsForEnglishNamePrefixes)
            {
                // Order decides: with Bo listed before Bob, a figure called Bobby gets the place
                // of Bo. If no prefix fits, the piece is not moved.
                if (!name.StartsWith(place.prefix ?? "", StringComparison.OrdinalIgnoreCase)) continue;
                worn.Alive()?.Transform.SetLocalOrientedPoint(place.Point);
                break;
            }
    }
}
