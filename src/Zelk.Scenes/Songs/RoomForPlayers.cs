/*
 * Polls LocalMultiplayerSystem.IsShared on enabling and at each update, and when it has changed
 * swaps the solo objects for the shared one and moves the panel's top edge.
 */
using Zelk.Input;

namespace Zelk.Scenes;

/// <summary>Changes between what one player chooses for a song and what several do.</summary>
public sealed class RoomForPlayers : Behaviour
{
    public SceneObject? shared;
    public SceneObject[] alone = [];
    public RectTransform? panel;
    public float heightAlone, heightShared;

    /// <summary>
    /// Null until the first check, so neither layout counts as applied yet.
    /// </summary>
    [NotStored] private bool? _isShared;

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        if (!Utils.UpdateValue(ref _isShared, LocalMultiplayerSystem.IsShared)) return;
        foreach (var o in alone) o.SetActiveIfNeeded(_isShared != true);
        shared.SetActiveIfNeeded(_isShared == true);
        if (panel.IsAlive()) panel.OffsetMax = panel.OffsetMax with { Y = _isShared == true ? heightShared : heightAlone };
    }
}
