namespace Zelk.UI;

/// <summary>A screen that belongs to no state of the game. While it is there, it has the input.</summary>
public sealed class StandaloneMenu : ZelkMenu, IOverrideMenu
{
    public bool IsActive => ShouldBeOpen;

    protected override Vector2 MenuTransitionAnchorOffset => Vector2.Zero;

    /// <summary>Makes one from a template, and gives it the input.</summary>
    public static SceneObject Open(SceneObject template)
    {
        var screen = SceneObject.Instantiate(template);
        if (screen.FindInDescendants<StandaloneMenu>(inactiveToo: true) is { } menu)
        {
            GameStateManager.Instance?.RegisterOverrideMenu(menu);
            menu.OpenMenu(immediate: true);
        }
        return screen;
    }

    /// <summary>Only its own buttons lead on from here.</summary>
    public override void ExitButtonPressed()
    {
    }

    /// <summary>It comes in by its own parts, and is never half open.</summary>
    protected override void UpdateAnimateInOut() => SceneObject.SetActiveIfNeeded(ShouldBeOpen);
}
