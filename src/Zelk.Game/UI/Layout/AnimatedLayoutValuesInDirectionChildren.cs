namespace Zelk.UI;

/// <summary>Knows the animated values among the children of its object. The first of them brings it along.</summary>
public sealed class AnimatedLayoutValuesInDirectionChildren : Component
{
    private readonly Dictionary<string, AnimatedLayoutValue> _childLayoutValues = [];
    [NotStored] private bool _hasCreatedLayoutList;

    public AnimatedLayoutValue? GetValue(string valueName)
    {
        if (Utils.UpdateValue(ref _hasCreatedLayoutList, true)) FindValues();
        return _childLayoutValues.GetValueOrDefault(valueName).Alive();
    }

    protected override void OnChildrenChanged() => _hasCreatedLayoutList = false;

    private void FindValues()
    {
        _childLayoutValues.Clear();
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.GetChild(i).SceneObject.Get<AnimatedLayoutValue>() is { } value) _childLayoutValues[value.Name] = value;
    }
}
