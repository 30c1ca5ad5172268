namespace Zelk.Scenes;

/// <summary>Gives a kind of notes room by the length of its name, so that all names in the row have letters of the same size.</summary>
public sealed class WidthOfKind : UIBehaviour, ILayoutElement
{
    /// <summary>Beside the words. They stay as they are in a full row, or short names would give away more of their room.</summary>
    private const float Sides = 8f;

    /// <summary>Few kinds fill the row no more than many.</summary>
    private const float Roominess = 2f;

    public SdfText? kind, share;

    [NotStored] private float _width;

    public float MinWidth => Sides;
    public float PreferredWidth => Sides + _width * Roominess;
    public float FlexibleWidth => -1f;
    public float MinHeight => -1f;
    public float PreferredHeight => -1f;
    public float FlexibleHeight => -1f;
    public int LayoutPriority => 1;

    /// <summary>Never by the share that is there now: the kinds would move from play to play.</summary>
    protected override void OnUpdate()
    {
        if (!kind.IsAlive() || !share.IsAlive()) return;
        var width = MathF.Max(kind.PreferredWidth, share.GetPreferredValues("100%").X);
        if (Utils.UpdateValue(ref _width, width)) LayoutRebuilder.MarkForRebuild(RectTransform);
    }
}
