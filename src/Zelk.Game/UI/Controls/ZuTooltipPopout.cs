namespace Zelk.UI;

/// <summary>The panel that explains a control.</summary>
public sealed class ZuTooltipPopout : Behaviour
{
    public TranslatedText? text;
}
