namespace Brenko.Engine;

/// <summary>A text on a canvas. What needs another material or texture than its letters is drawn by children.</summary>
public class SdfUiText : SdfText
{
    private readonly List<SdfTextSubMesh> _subMeshes = [];

    /// <summary>A copy of a text brings its parts along.</summary>
    protected internal override void OnCreated()
    {
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i).SceneObject.Get<SdfTextSubMesh>() is { } subMesh) _subMeshes.Add(subMesh);
        base.OnCreated();
    }

    protected override void UpdateMaterial()
    {
        ShowOwnPart(TextInfo);
        foreach (var subMesh in _subMeshes) subMesh.Alive()?.SetMaterialDirty();
    }

    protected override void Upload(TextInfo info)
    {
        if (info.MaterialCount > 0)
        {
            CanvasRenderer.SetMesh(info.Meshes[0].Mesh);
            ShowOwnPart(info);
        }
        else CanvasRenderer.Clear();
        ApplyTint();
        for (var i = 1; i < info.MaterialCount; i++) GetSubMesh(i - 1).Show(info.Meshes[i], this);
        for (var i = Math.Max(info.MaterialCount - 1, 0); i < _subMeshes.Count; i++) _subMeshes[i].Alive()?.Show(null, this);
    }

    /// <summary>The first part may be a picture, which has a material of its own.</summary>
    private void ShowOwnPart(TextInfo info)
    {
        var part = info.MaterialCount > 0 ? info.Meshes[0] : null;
        CanvasRenderer.Material = GetModifiedMaterial(part?.Material ?? Material);
        CanvasRenderer.Texture = part?.Texture;
    }

    private SdfTextSubMesh GetSubMesh(int index)
    {
        if (index < _subMeshes.Count && _subMeshes[index].IsAlive()) return _subMeshes[index];
        // It says what it is before it joins, for whoever watches the text's children.
        var child = new SceneObject("SubMesh", typeof(RectTransform)) { HideFlags = HideFlags.DontSave, Layer = SceneObject.Layer };
        child.RectTransform!.Stretch();
        child.RectTransform.Pivot = RectTransform.Pivot;
        child.Transform.SetParent(Transform);
        var subMesh = child.Add<SdfTextSubMesh>();
        if (index < _subMeshes.Count) _subMeshes[index] = subMesh;
        else _subMeshes.Add(subMesh);
        return subMesh;
    }
}
