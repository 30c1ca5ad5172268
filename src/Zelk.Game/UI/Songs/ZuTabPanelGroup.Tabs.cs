/*
 * Describes a tab and builds its buttons. OnStart hands each accepted TabConfig to AddTab, which
 * makes a TabInstance with a usual and a vertical button and appends it to _tabInstances. A press
 * on a button calls ChangeSelectedTab with the tab's name, and the name is also how the rest of
 * the class finds the tab again.
 */
namespace Zelk.UI;

public sealed partial class ZuTabPanelGroup
{
    public static class TabNames
    {
        public const string TrackFilter = "TrackFilter";
        public const string LevelUnlocks = "LevelUnlocks";
        public const string TrackInfo = "TrackInfo";
    }

    public sealed class TabConfig
    {
        public BuildCondition buildFlags;
        /// <summary>
        /// Identifies the tab in the saved selection, in lookups and in button presses.
        /// GetTabInstance returns the first match, so two tabs of a group must not share a name.
        /// </summary>
        public string name = "";
        public Sprite? icon;

        /// <summary>Without one the key is made of the names of group and tab.</summary>
        public string? translation;

        /// <summary>Presses its button; without one, what the template of the buttons says.</summary>
        public ZelkCommands shortcut;

        /// <summary>For a button that does not stand in the row of the others.</summary>
        public RectTransform? ownContainer;

        /// <summary>What the panel shows.</summary>
        public ZuSelectionListItemDisplay[] templates = [];
    }

    /// <param name="IndicatorDot">Says that there is something to see.</param>
    public readonly record struct TabButton(ZuNavigable? SelectorButton, SceneObject? IndicatorDot);

    public sealed class TabInstance(TabConfig config, TranslationReference translation)
    {
        public TabConfig Config { get; } = config;

        public TranslationReference Translation { get; } = translation;

        public TabButton Button { get; set; }

        public TabButton VerticalButton { get; set; }

        public string AppendString { get; set; } = "";

        /// <summary>Where an upright screen has no button of its own, the usual one stays.</summary>
        public TabButton ActiveButton =>
            VerticalButton.SelectorButton.IsAlive() && BuildCondition.BuildFlags.IsPortraitAspect.IsFlagActive() ? VerticalButton : Button;
    }

    private void AddTab(TabConfig config)
    {
        // With the group key "Side" and the tab "TrackInfo", the made key is
        // "TabTitle_Side_TrackInfo". Renaming either therefore changes the text that is looked up.
        var key = config.translation.IsNotNullOrEmpty() ? config.translation! : $"TabTitle_{tabGroupSaveName.key}_{config.name}";
        var tab = new TabInstance(config, new TranslationReference(key))
        {
            AppendString = _startingAppendValues.GetValueOrDefault(config.name, ""),
        };
        // An own container replaces the usual row only; the vertical button still goes into the
        // shared vertical one.
        tab.Button = CreateTabButton(tab, tabSelectorButtonTemplate, config.ownContainer.Alive() ?? tabSelectorButtonContainer);
        tab.VerticalButton = CreateTabButton(tab, tabSelectorButtonTemplateVertical, tabSelectorButtonContainerVertical);
        // Added after both buttons exist, because CreateTabButton takes their place in the row
        // from the count of earlier tabs.
        _tabInstances.Add(tab);
    }

    private TabButton CreateTabButton(TabInstance tab, ZuNavigable? template, RectTransform? container)
    {
        // A missing template or container gives a TabButton with both parts null, which
        // UpdateButton skips.
        if (!template.IsAlive() || !container.IsAlive()) return default;
        var button = SceneObject.Instantiate(template, container);
        button.SceneObject.Name = $"{template.SceneObject.Name} {tab.Config.name}";
        if (tab.Config.shortcut != ZelkCommands.None) button.triggerWithInput = tab.Config.shortcut;

        SceneObject? dot = null;
        foreach (var part in button.Transform.AllChildrenTransformsRecursive())
        {
            if (part!.SceneObject.Name.Equals("IndicatorDot", StringComparison.OrdinalIgnoreCase)) dot = part.SceneObject;
            if (part.SceneObject.Name == "Icon" && part.SceneObject.Get<Image>() is { } icon) icon.Sprite = tab.Config.icon;
        }
        if (tab.Config.name == TabNames.TrackFilter && dot?.Get<Animator>() is { } blinking) blinking.Enabled = false;
        // Starts hidden; UpdateButton decides from then on whether it shows.
        dot?.SetActive(false);
        button.SceneObject.FindInDescendants<TranslatedText>(inactiveToo: true).SetTranslation(tab.Translation);
        button.SceneObject.Get<Button>()!.Clicked.Add(() => ChangeSelectedTab(tab.Config.name));
        // The first tab gets index 1, the second 2, which leaves index 0 to what already stands in
        // the container.
        button.Transform.SiblingIndex = _tabInstances.Count + 1;
        FollowCondition(button.SceneObject, tab.Config.buildFlags);
        return new TabButton(button, dot);
    }

    private static void FollowCondition(SceneObject button, BuildCondition condition)
    {
        // Kept inactive until the ConditionalElement has its condition and target, so the button
        // does not become active with a half-set element. Without dynamic flags nothing is added,
        // as OnStart has already checked the condition.
        button.SetActive(false);
        if (condition.HasDynamicFlags)
        {
            var element = button.Add<ConditionalElement>();
            (element.condition, element.toEnableIfTrue) = (condition, [button]);
        }
        button.SetActive(true);
    }
}
