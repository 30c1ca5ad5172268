namespace Zelk.Editor;

/// <summary>Which key does what.</summary>
public sealed partial class TrackEditorLegendPanel : Behaviour;
