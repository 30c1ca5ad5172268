using Zelk.States;
using Zelk.UI;

namespace Zelk.Tests.Menus;

/// <summary>Friends in one room. Keyboard and mouse lie on the desk, for those who have no gamepad.</summary>
internal sealed class Friends
{
    /// <summary>Whoever has the first pad begins the evening. They sit down and choose a song.</summary>
    public Friends(WholeGame game, int count, int pads)
    {
        game.Settle();
        Pads = [.. Enumerable.Range(0, pads).Select(static i => new Gamepad { Serial = $"{i}" })];
        foreach (var pad in Pads) InputDevices.Add(pad);
        game.Host.Mouse.Report(new Vector2(5f), Vector2.Zero);
        game.Host.Step(2);
        Push(game, Pads[0].LeftStick, -Vector2.UnitY);
        LocalMultiplayerSystem.Instance!.EnterLevelSelectWhenPlayerCountReached(count);
        game.Settle();
        Dialog.affirmativeButton!.Clicked.Invoke();
        game.StepUntil(static () => GameStates.LevelSelect.IsActive());
        game.Settle();
        CloseWords(game);
    }

    public Friends(WholeGame game, int count) : this(game, count, count) { }

    public Gamepad[] Pads { get; }

    private static ModalMessageDialog Dialog => ModalMessageDialog.Instance!;

    /// <summary>What is new is explained once.</summary>
    public static void CloseWords(WholeGame game)
    {
        for (var i = 0; i < 3; i++)
        {
            game.Host.Step(60);
            Dialog.CloseMenu(immediate: true);
        }
        game.Settle();
    }

    public static void Push(WholeGame game, ButtonControl button)
    {
        button.Press();
        game.Host.Step(2);
        button.Release();
        game.Host.Step(6);
    }

    public static void Push(WholeGame game, StickControl stick, Vector2 way)
    {
        stick.Report(way);
        game.Host.Step(3);
        stick.Report(Vector2.Zero);
        game.Host.Step(6);
    }
}
