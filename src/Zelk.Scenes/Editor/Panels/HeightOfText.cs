/*
 * Asks the layout for the text's preferred height plus 8, but never less than `least`. A text that
 * is not alive counts as 0, and a text of 30 gives 38.
 */
namespace Zelk.Scenes;

/// <summary>Lets a field grow with what is written in it.</summary>
public sealed class HeightOfText : UIBehaviour, ILayoutElement
{
    private const float Margin = 8f;

    public SdfText? text;
    public float least;

    public float MinWidth => -1f;
    public float PreferredWidth => -1f;
    public float FlexibleWidth => -1f;
    public float MinHeight => -1f;
    public float PreferredHeight => MathF.Max((text.Alive()?.PreferredHeight ?? 0f) + Margin, least);
    public float FlexibleHeight => -1f;
    public int LayoutPriority => 1;
}
