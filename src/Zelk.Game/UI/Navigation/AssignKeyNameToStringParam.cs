/*
 * Collects the distinct, non-blank names of the keys that give a command on the current menu
 * controllers, and joins them with slashes for the text. It looks again on enabling and on
 * updates, but writes only when the list has changed.
 */
namespace Zelk.UI;

/// <summary>Writes into a text which keys give a command.</summary>
public sealed class AssignKeyNameToStringParam : Behaviour
{
    public TranslatedText? text;
    public ZelkCommands command;
    public SceneObject? toDisableIfNoMappings;

    /// <summary>
    /// The two lists swap roles on a change, so clearing the temporary one leaves the shown names
    /// alone.
    /// </summary>
    [NotStored] private List<string> _activeKeyStrings = [], _tmpKeyStrings = [];

    protected override void OnEnable() => UpdateNames();

    protected override void OnUpdate() => UpdateNames();

    private void UpdateNames()
    {
        if (!text.IsAlive()) return;
        _tmpKeyStrings.Clear();
        foreach (var controller in new BasicListEnumerator<IGameController>(ZuNavigable.CurrentActiveDefaultMenuControllers))
            foreach (var key in new BasicListEnumerator<IKey>(controller.GetKeyHandles(ActionSets.Menu, command)))
                if (key.GetName().Trim() is { Length: > 0 } name) _tmpKeyStrings.AddUnique(name);
        if (!_tmpKeyStrings.EqualsList(_activeKeyStrings))
        {
            (_activeKeyStrings, _tmpKeyStrings) = (_tmpKeyStrings, _activeKeyStrings);
            // With no keys the text keeps its former names; the object below is switched off
            // instead.
            if (_activeKeyStrings.Count > 0) text.StringParam1 = string.Join(" / ", _activeKeyStrings);
        }
        toDisableIfNoMappings.Alive()?.SetActiveIfNeeded(_activeKeyStrings.Count > 0);
    }
}
