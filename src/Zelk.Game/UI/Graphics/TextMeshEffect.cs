namespace Zelk.UI;

/// <summary>Base of mesh effects that also change texts. Those lay out their letters first, and are changed right before they are drawn.</summary>
public abstract class TextMeshEffect : MeshEffect
{
    [NotStored] private SdfText? m_textComponent;

    protected bool IsOnText => m_textComponent.IsAlive();

    public void SetDirty()
    {
        if (m_textComponent.IsAlive()) m_textComponent.HavePropertiesChanged = true;
        Graphic?.SetVerticesDirty();
    }

    protected abstract void ModifyText(TextInfo text);

    protected override void OnEnable()
    {
        base.OnEnable();
        AttachTo(Graphic as SdfText);
    }

    protected override void OnDisable()
    {
        AttachTo(null);
        base.OnDisable();
    }

    protected override void OnAnimated() => SetDirty();

    private void AttachTo(SdfText? text)
    {
        if (m_textComponent.IsAlive()) m_textComponent.PreRender -= ModifyText;
        SetDirty();
        m_textComponent = text;
        if (text.IsAlive()) text.PreRender += ModifyText;
        SetDirty();
    }
}
