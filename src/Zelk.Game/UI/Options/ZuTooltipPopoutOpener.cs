namespace Zelk.UI;

/// <summary>Explains a control while it is selected. A finger may select it for that.</summary>
public class ZuTooltipPopoutOpener : Behaviour;
