/*
 * Builds the four animator controllers that DomeDisplay puts on the display, the health bar, the
 * full combo mark and the combo. Each is made once, when the class is initialised, and every read
 * of its property returns that same object. Their parameters take their names from the Hashes
 * classes, and transitions on them choose the clip. Clips without a path act on the animator's own
 * object, while the golden ones reach the figures by name, so the object names in the display and
 * the paths here must agree.
 */
using Zelk.UI;
using static Zelk.Gameplay.Wheel.Hashes;
using static Zelk.Rendering.DomeHud.Hashes;

namespace Zelk.Scenes;

/// <summary>How parts of the display answer what happens to the player.</summary>
internal static class HudAnimations
{
    /// <summary>What holds the figures of the combo.</summary>
    public const string ComboFigures = "Growing";

    /// <summary>All of it gives way a little to beats, spins and mistakes.</summary>
    public static AnimatorController Display { get; } = MakeDisplay();

    /// <summary>Flashes when health is lost, and beats like a heart when little is left.</summary>
    public static AnimatorController Health { get; } = MakeHealth();

    /// <summary>Lights up while every note was hit.</summary>
    public static AnimatorController FullCombo { get; } = MakeFullCombo();

    /// <summary>Each hit makes the combo jump. Many in a row turn it to gold for a moment.</summary>
    public static AnimatorController Combo { get; } = MakeCombo();

    private static AnimatorController MakeDisplay()
    {
        var controller = new AnimatorController("Display");
        var layer = controller.Layer("Base");
        var still = layer.State("Still", Move("Still"));
        // The answer begins at its peak, 2.2 per cent larger, and is back at rest after 0.16.
        Answer(nameof(BeatTap), Move("BeatTap", size: new Curve(new(0f, 1.022f), new(0.16f, 1f))));
        // The two spins mirror each other: 1.6 degrees one way or the other at 0.09, level again
        // at 0.5.
        Answer(nameof(SpinLeft), Move("SpinLeft", turn: new Curve(new(0f, 0f), new(0.09f, 1.6f), new(0.5f, 0f))));
        Answer(nameof(SpinRight), Move("SpinRight", turn: new Curve(new(0f, 0f), new(0.09f, -1.6f), new(0.5f, 0f))));
        Answer(nameof(Failure), Move("Failure", drop: new Curve(new(0f, -2.5f), new(0.2f, 0f))));
        var shake = new Curve(new(0f, -5f), new(0.07f, 4f), new(0.14f, -2f), new(0.25f, 0f));
        Answer(nameof(TookDamage), Move("TookDamage", drop: shake));
        // Writes the resting values to the same three channels as Base, so where this layer takes
        // over, the display stays unmoved.
        controller.Layer("DisableCameraShake", 0f).State("Still", Move("Unmoved"));
        return controller;

        // The way in leaves from Any, so a new event can cut off an answer that is still playing.
        // The way back to rest asks for no parameter.
        void Answer(string trigger, Clip clip)
        {
            controller.Trigger(trigger);
            var state = layer.State(trigger, clip);
            layer.Any.To(state).When(trigger);
            state.To(still);
        }

        // Each clip writes size, rotation and position, with the resting value for whatever it
        // does not move. An answer cut off by another therefore leaves no tilt or shift behind.
        static Clip Move(string name, Curve? size = null, Curve? turn = null, Curve? drop = null) => new Clip(name)
            .Curve(Channels.Size, size ?? Curve.Constant(1f))
            .Curve(Channels.Rotation, Curve.Constant(0f), Curve.Constant(0f), turn ?? Curve.Constant(0f))
            .Curve(Channels.AnchoredPosition, Curve.Constant(0f), drop ?? Curve.Constant(0f));
    }

    private static AnimatorController MakeHealth()
    {
        var controller = new AnimatorController("Health").Bool(nameof(HealthLow)).Bool(nameof(HealthDied)).Trigger(nameof(TookDamage));
        var color = controller.Layer("Color");
        var well = color.State("Well", Colored(MenuColor.White, 1f));
        // The light falls from 1.9 to 0.8 at 0.45 and is back at 1.9 at 0.5, where the loop starts
        // again, so its end meets its beginning without a jump.
        var low = color.State("Low", new Clip("Low", loop: true)
            .Curve<SpriteMesh>(SetColor, Curve.Constant(MenuColor.Alarm), GetColor)
            .Curve<SpriteMesh>(SetLight, new Curve(new(0f, 1.9f), new(0.45f, 0.8f), new(0.5f, 1.9f)), GetLight));
        var died = color.State("Died", Colored(MenuColor.Edge, 0.6f));
        well.To(low).When(nameof(HealthLow));
        well.To(died).When(nameof(HealthDied));
        low.To(died).When(nameof(HealthDied));
        // Asks for both, so that the bar does not turn well when HealthLow goes off while
        // HealthDied is on. From Died the way leads to Well, and from there on to Low if health is
        // still low.
        low.To(well, 0.2f).WhenNot(nameof(HealthLow)).WhenNot(nameof(HealthDied));
        died.To(well).WhenNot(nameof(HealthDied));

        // A layer of its own, so that a blow shows in whatever colour state the bar is. It changes
        // the height alone: at 2.4 a bar 6 high starts at 14.4.
        var jolt = controller.Layer("Jolt");
        var still = jolt.State("Still");
        var hit = jolt.State("Hit", new Clip("Hit").Curve(Channels.Scale,
            Curve.Constant(1f), new Curve(new(0f, 2.4f), new(0.25f, 1f)), Curve.Constant(1f)));
        jolt.Any.To(hit).When(nameof(TookDamage));
        hit.To(still);
        return controller;
    }

    private static AnimatorController MakeFullCombo()
    {
        var controller = new AnimatorController("Full combo").Int(nameof(DomeHud.Hashes.PFCStar));
        var layer = controller.Layer("Mark");
        var none = layer.State("None");
        var full = layer.State("Full", Grow("Full"));
        var perfect = layer.State("Perfect", Grow("Perfect"));
        // The mark answers to 0, 1 and 3. Another value fits no transition and leaves the state as
        // it is.
        layer.Any.To(none).WhenEqual(nameof(DomeHud.Hashes.PFCStar), 0);
        layer.Any.To(full).WhenEqual(nameof(DomeHud.Hashes.PFCStar), 1);
        layer.Any.To(perfect).WhenEqual(nameof(DomeHud.Hashes.PFCStar), 3);
        return controller;

        static Clip Grow(string name) => new Clip(name).Curve(Channels.Size, new Curve(new(0f, 1.6f), new(0.3f, 1f)));
    }

    private static AnimatorController MakeCombo()
    {
        var controller = new AnimatorController("Combo").Trigger(nameof(Tapped)).Trigger(nameof(BeatTap));
        var layer = controller.Layer("Jump");
        var still = layer.State("Still");
        var jump = layer.State("Jump", new Clip("Jump").Curve(
            Channels.Size, new Curve(new(0f, 1.14f), new(0.14f, 1f))));
        layer.Any.To(jump).When(nameof(Tapped));
        layer.Any.To(jump).When(nameof(BeatTap));
        jump.To(still).After();

        // Runs beside the jump. That one sizes the combo's own object and this one a child of it,
        // so the two multiply: 1.14 * 1.42 is about 1.62 when both start together.
        var colors = controller.Layer("Gold");
        var usual = colors.State("Usual");
        // The two differ in light: for GoldenCombo it stays at 1, for GlowingCombo it falls from
        // 1.7 to 1 within 0.3.
        AddGold(nameof(GoldenCombo), 1f);
        AddGold(nameof(GlowingCombo), 1.7f);
        return controller;

        void AddGold(string trigger, float light)
        {
            controller.Trigger(trigger);
            // The figures start at 1.42, settle at 1.28 by 0.12, hold that until 0.6 and are back
            // at their own size at 0.7.
            var gold = colors.State(trigger, new Clip(trigger)
                .Curve(ComboFigures, Channels.Size, new Curve(new(0f, 1.42f), new(0.12f, 1.28f), new(0.6f, 1.28f), new(0.7f, 1f)))
                .Curve<TextNumber>($"{ComboFigures}/{HudParts.Figures}", static (number, x) => number.ColorIndex = x,
                    Curve.Constant(MenuColor.Warm), static number => number.ColorIndex)
                .Curve<TextNumber>($"{ComboFigures}/{HudParts.Figures}", static (number, x) => number.light = x,
                    new Curve(new(0f, light), new(0.3f, 1f)), static number => number.light));
            colors.Any.To(gold).When(trigger);
            gold.To(usual).After();
        }
    }

    private static Clip Colored(float color, float light) => new Clip("Colored")
        .Curve<SpriteMesh>(SetColor, Curve.Constant(color), GetColor)
        .Curve<SpriteMesh>(SetLight, Curve.Constant(light), GetLight);

    private static void SetColor(SpriteMesh shape, float color) => shape.ColorIndex = color;

    private static float GetColor(SpriteMesh shape) => shape.ColorIndex;

    /// <summary>
    /// Alpha is kept, since it carries the opacity that Flat set. Red, green and blue get one
    /// value, which is why GetLight can read blue alone.
    /// </summary>
    private static void SetLight(SpriteMesh shape, float light) =>
        shape.ColorTint = new Color(light, light, light, shape.ColorTint.a);

    private static float GetLight(SpriteMesh shape) => shape.ColorTint.b;
}
