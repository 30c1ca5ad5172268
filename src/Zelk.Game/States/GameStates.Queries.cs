using System.Diagnostics.CodeAnalysis;

namespace Zelk.States;

public static partial class GameStates
{
    public static GameState? GetActiveChild(GameState? state) =>
        state?.childStates.GetElementOrDefault(state.ActiveChildIndex);

    public static GameState? GetPreviousChild(GameState? state) =>
        state?.PreviousChildIndex is { } index ? state.childStates.GetElementOrDefault(index) : null;

    public static bool IsChosenSibling(this GameState? state) =>
        state?.parentStates is { } parents && parents[^1].ActiveChildIndex == state.siblingIndex;

    public static bool IsActive([NotNullWhen(true)] this GameState? state) => state is { IsActive: true };

    public static bool ShouldBeActive([NotNullWhen(true)] this GameState? state) => state is { ShouldBeActive: true };

    /// <summary>Active, and the player is not on the way out.</summary>
    public static bool IsAndShouldBeActive([NotNullWhen(true)] this GameState? state) =>
        state is { IsActive: true, ShouldBeActive: true };

    /// <summary>A song is chosen and does not play yet: nothing can be paused, and little can be read.</summary>
    public static bool IsOnTheWayToPlay =>
        LaunchToGameTransition.ShouldBeActive() || LoadIntoPlayingGameState.ShouldBeActive() || SwitchToPlayingTrackOnceLoaded.ShouldBeActive();

    public static bool IsNamed([NotNullWhen(true)] this GameState? state, string name) => state?.StateName == name;

    public static bool NameStatesWith([NotNullWhen(true)] this GameState? state, string prefix) =>
        state != null && state.StateName.StartsWith(prefix, StringComparison.OrdinalIgnoreCase);

    public static GameState? FindDirectChild(this GameState? state, string name)
    {
        foreach (var child in state?.childStates ?? [])
            if (child.IsNamed(name)) return child;
        return null;
    }

    /// <summary>Those at which players would see an empty landscape, and find no way back.</summary>
    public static IEnumerable<GameState> WithoutMenu() => AllGameStates.Where(static state =>
        // States of a class of their own are played, or pass by themselves, and the editor has panels.
        state.GetType() == typeof(GameState) && state.childStates.Length == 0 && !state.IsChildOf(EditingTrack) &&
        !state.allStatesUpIncludingMe.Exists(static place => place.GetMenu() != null));

    public static ZelkMenuGroup? GetMenuGroup(this GameState? state) => state?.menuGroup.Alive();

    public static ZelkMenu? GetMenu(this GameState? state) => state.GetMenu<ZelkMenu>();

    public static T? GetMenu<T>(this GameState? state) where T : ZelkMenu
    {
        foreach (var menu in state.GetMenuGroup()?.menus ?? [])
            if (menu is T found) return found;
        return null;
    }

    public static bool TryGetMenu<T>(this GameState? state, [NotNullWhen(true)] out T? menu) where T : ZelkMenu =>
        (menu = state.GetMenu<T>()) != null;

    public static bool TryGetActiveMenu<T>(this GameState? state, [NotNullWhen(true)] out T? menu) where T : ZelkMenu =>
        (menu = state.IsActive() ? state.GetMenu<T>() : null) != null;
}
