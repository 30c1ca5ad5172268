namespace Zelk.UI;

/// <summary>Lets a command press the button that resets a group of options, while the player is in that group.</summary>
public sealed class ZuOptionValueResetButton : Behaviour
{
    [NotStored] private ParentComponentGetter<ZuOptionValueResetGroup> _group;
    [NotStored] private LocalComponentGetter<ZuNavigable> _navigable;

    protected override void OnUpdate()
    {
        if (_group.GetValue(this) is not { } group || !_navigable.TryGetValue(this, out var button)) return;
        var isInGroup = UIUtils.SelectedObject.Alive()?.Transform.IsChildOf(group.Transform) == true;
        button.triggerWithInput = isInGroup ? ZelkCommands.RestartSong : ZelkCommands.None;
    }
}
