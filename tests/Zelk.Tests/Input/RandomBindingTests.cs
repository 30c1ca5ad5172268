/*
 * Changes bindings at random and restarts the input over the same stored values, looking for a
 * state that locks the player out or does not survive a restart. Each round builds a rig, compares
 * its bindings with those at the end of the round before, makes its changes and describes the
 * result for the next. Only the stored dictionary and that description pass from one round to
 * another.
 */
using Zelk.UI;

namespace Zelk.Tests.Input;

/// <summary>Somebody changes their keys without end, and starts the game again and again.</summary>
public class RandomBindingTests
{
    private const int Restarts = 100, ChangesBetween = 100;

    [Fact]
    public void There_is_always_a_way_on_and_a_way_back()
    {
        // The fixed seed gives the same changes in each run, so a failure can be repeated.
        var random = new Random(22);
        var stored = new Dictionary<string, string?>();
        string? shown = null;
        for (var start = 0; start < Restarts; start++)
        {
            using var rig = new InputRig(stored);
            var pad = rig.PlugInGamepad();
            IGameController[] controllers =
            [
                rig.Service<KeyboardInputService>().DefaultController!, rig.Service<MouseInputService>().MouseGameControllers[0],
                rig.Service<EngineInputSystemService>().Controllers.Single(c => c.Device == pad),
            ];
            if (shown != null) Assert.Equal(shown, Describe(controllers));
            for (var i = 0; i < ChangesBetween; i++)
            {
                Change((IMappableGameController)controllers[random.Next(3)], random);
                // Checked after each change, not just at the end, so that a failure points to the
                // step that caused it. The keyboard and the pad must each keep a key for Submit
                // and Cancel; the mouse is not held to that.
                foreach (var command in new[] { ZelkCommands.Submit, ZelkCommands.Cancel })
                {
                    Assert.NotEmpty(controllers[0].GetKeyHandles(ActionSets.Menu, command)!);
                    Assert.NotEmpty(controllers[2].GetKeyHandles(ActionSets.Menu, command)!);
                }
            }
            // The names are sorted, so a restart may change the order of a command's keys but not
            // which keys it has.
            shown = Describe(controllers);
        }
    }

    private static void Change(IMappableGameController controller, Random random)
    {
        // One change in fifty puts the defaults back, which mixes resets with bindings that have
        // drifted far from them.
        if (random.Next(50) == 0)
        {
            controller.ResetMappingsToDefaults();
            return;
        }
        var command = controller.BindableCommands[random.Next(controller.BindableCommands.Count)];
        // Each single change stands between Begin and End, so the random walk goes the way of one
        // edit at a time.
        controller.BeginModifyingMapping();
        var keys = ((IGameController)controller).GetKeyHandles(ActionSets.None, command);
        // Half of the time a key is removed. A command with no list or an empty one gets a new key
        // instead, which keeps the index within range.
        if (random.Next(2) == 0 && keys is { Count: > 0 }) controller.RemoveMapping(command, keys[random.Next(keys.Count)]);
        else controller.AddMapping(MakeControl(controller, command, random));
        controller.EndModifyingMapping();
    }

    /// <summary>
    /// The choice is narrow so that bindings often collide: Return and Escape each come up one time
    /// in three, a given letter one time in 78, and a pad has just two paths. Modifiers are drawn
    /// from the values 0 to 7, and only for commands that allow them.
    /// </summary>
    private static ISerializableControl MakeControl(IMappableGameController controller, ZelkCommands command, Random random) => controller switch
    {
        KeyboardGameController => new KeyboardSerializableControl
        {
            command = command, keyCode = random.Next(3) switch { 0 => KeyCode.Return, 1 => KeyCode.Escape, _ => KeyCode.A + random.Next(26) },
            modifierFlags = KeyboardKey.DoesCommandAllowingModifiers(command) ? (KeyboardKey.ModifierFlags)random.Next(8) : KeyboardKey.ModifierFlags.DontCare,
        },
        // The left button is never offered for a pause.
        MouseGameController => new MouseSerializableControl { command = command, buttonId = random.Next(command == ZelkCommands.Pause ? 1 : 0, 5) },
        _ => new SerializedControl { command = command, path = random.Next(2) == 0 ? "/buttonsouth" : "/dpad/up" },
    };

    /// <summary>What the page shows: each command with the names of its keys.</summary>
    private static string Describe(IGameController[] controllers) => string.Join("\n", controllers.SelectMany(static controller =>
        Enum.GetValues<ZelkCommands>().Select(command =>
            $"{controller.GetControllerType()} {command}: " +
            string.Join(" ", (controller.GetKeyHandles(ActionSets.None, command) ?? []).Select(static key => key.GetName()).Order()))));
}
