/*
 * Compares one player setting with the values listed for each entry and switches on the objects
 * whose list contains it, the others off. OnEnable and OnUpdate both run Apply, which polls the
 * setting and touches the objects only when the value differs from the one last applied.
 */
namespace Zelk.UI;

/// <summary>Switches objects on and off as a setting of the player says.</summary>
public class EnableObjectsWithSetting : Behaviour
{
    public enum SettingType
    {
        None = 0,
        VisualMissEffectType = 1,
    }

    public struct EnableWithValue
    {
        public int[]? values;

        /// <summary>A scene object, a transform for its object, or a behaviour.</summary>
        public EngineObject? obj;
    }

    public SettingType setting;
    public EnableWithValue[] objects = [];

    /// <summary>
    /// Null until the first Apply, so that a value of 0 also counts as a change then.
    /// </summary>
    private int? _lastValue;

    protected override void OnEnable() => Apply();

    protected override void OnUpdate() => Apply();

    private void Apply()
    {
        var value = setting == SettingType.VisualMissEffectType
            ? PlayerSettingsProfileStore.Instance?.VisualMissEffectType.GetValue() ?? 0
            : 0;
        if (!Utils.UpdateValue(ref _lastValue, value))
            return;
        // A null values array gives an empty span, so its object is switched off whatever the
        // setting.
        foreach (var entry in objects)
            Switch(entry.obj, entry.values.AsSpan().Contains(value));
    }

    private static void Switch(EngineObject? obj, bool on)
    {
        switch (obj.Alive())
        {
            case SceneObject sceneObject: sceneObject.SetActiveIfNeeded(on); break;
            case Transform transform: transform.SceneObject.SetActiveIfNeeded(on); break;
            case Behaviour behaviour: behaviour.Enabled = on; break;
        }
    }
}
