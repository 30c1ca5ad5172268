namespace Brenko.Engine;

/// <summary>Base of mesh effects: the graphic is built anew when the effect comes, goes or changes.</summary>
public abstract class MeshEffect : UIBehaviour, IMeshEffect
{
    [NotStored] private Graphic? _graphic;

    protected Graphic? Graphic => _graphic = _graphic.Alive() ?? SceneObject.Get<Graphic>();

    public abstract void ModifyMesh(MeshBuilder mesh);

    protected internal override void OnEnable() => Graphic?.SetVerticesDirty();

    protected internal override void OnDisable() => Graphic?.SetVerticesDirty();

    protected internal override void OnAnimated() => Graphic?.SetVerticesDirty();
}
