namespace Zelk.Backgrounds;

/// <summary>Shows objects by what the player has set.</summary>
public sealed class ToggleObjectWithSetting : Behaviour
{
    public List<Toggler?> togglers = [];

    protected override void OnStart()
    {
        foreach (var toggler in togglers)
            if (toggler != null) toggler.Value = PlayerServiceManager.Instance?.GetValue(toggler.setting);
        togglers.RemoveAll(static toggler => toggler?.Value == null);
    }

    protected override void OnUpdate()
    {
        foreach (var toggler in togglers)
        {
            var isShown = toggler!.Value.GetBoolValue() == toggler.enabledWithSetting;
            foreach (var shown in toggler.objectToToggle) shown.Alive()?.SetActive(isShown);
        }
    }

    public sealed class Toggler
    {
        /// <summary>Its key.</summary>
        public string setting = "";
        public SceneObject?[] objectToToggle = [];

        /// <summary>Shown while the setting is on, or else while it is off.</summary>
        public bool enabledWithSetting = true;

        internal IPlayerValue? Value { get; set; }
    }
}
