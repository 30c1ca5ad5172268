/*
 * Decides which commands a keyboard player may bind: with an InitialPlayerId above 0 only those
 * marked FreeForAll, otherwise all that are not marked Fixed.
 */
namespace Zelk.Input;

public sealed partial class KeyboardGameController
{
    private static readonly ZelkCommands[] s_gameplayOnlyBindables =
        InputMapping.CommandTable.FindCommands(static row => row.Keys == CommandInfo.KeyChange.FreeForAll);

    private static readonly ZelkCommands[] s_bindableCommands =
        InputMapping.CommandTable.FindCommands(static row => row.Keys != CommandInfo.KeyChange.Fixed);

    public override IReadOnlyList<ZelkCommands> BindableCommands =>
        InitialPlayerId > 0 ? s_gameplayOnlyBindables : s_bindableCommands;
}
