/*
 * Checks components whose placement, size, trigger or wording is drawn from something else: a
 * named value, a parent, the time a selection has lasted, or the current key mapping. The layout
 * tests compare the resulting rectangles with numbers worked out from the inputs. The trigger is
 * driven by hand, with the selection callbacks called in the order select, update, deselect, while
 * the host moves the clock. The key name test runs on an InputRig instead of a bare host, because
 * it needs controllers and mappings.
 */
using Zelk.Tests.Input;
using Zelk.UI;

namespace Zelk.Tests.UI;

/// <summary>Elements that take their place, their size or their moment from others.</summary>
public sealed class LayoutValueTests
{
    /// <summary>
    /// At 1 the element matches the second rectangle, with a turn of 90 degrees, an offset of 55
    /// and a height of 40. At 0.5 it lies halfway: 45, 27.5 and (20 + 40) / 2 = 30. A name that no
    /// value bears acts like 0 and gives the first rectangle.
    /// </summary>
    [Theory]
    [InlineData("Way", 0.5f, 45f, 27.5f, 30f)]
    [InlineData("Way", 1f, 90f, 55f, 40f)]
    [InlineData("Nobody's", 0.5f, 0f, 0f, 20f)]
    public void A_value_places_an_element_between_two_others(string name, float value, float angle, float x, float height)
    {
        using var host = new TestHost();
        var parent = UiBuilder.Canvas().Add<RectTransform>("parent", 0f, 0f, 600f, 600f);
        parent.Add<AnimatedLayoutValue>("Way", 0f, 0f, 1f, 1f).value = value;
        var from = parent.Add<RectTransform>("from", 100f, 0f, 50f, 20f);
        var to = parent.Add<RectTransform>("to", 200f, 0f, 50f, 40f);
        to.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 2f);
        var blend = parent.Add<BlendRectsUsingLayoutValue>("between", 0f, 0f, 1f, 1f);
        (blend.valueName, blend.rectToUse0, blend.rectToUse1) = (name, from, to);
        blend.drivenProperties = DrivenTransformProperties.AllX | DrivenTransformProperties.AllY | DrivenTransformProperties.Rotation;
        host.Step();
        // Measured in world space and relative to the first rectangle, so that the place of the
        // canvas does not enter the expected offset.
        var (placed, first) = (blend.RectTransform.GetWorldRect(), from.GetWorldRect());
        Assert.Equal(x, placed.position.X - first.position.X, 0.01f);
        Assert.Equal(height, placed.size.Y, 0.01f);
        // For a turn about Z alone the quaternion's Z is the sine of half the angle, hence twice
        // the arcsine, converted to degrees.
        Assert.Equal(angle, 2f * MathF.Asin(placed.rotation.Z) * 180f / MathF.PI, 0.01f);
    }

    /// <summary>
    /// The parent is 300 by 100. The orthogonal mode takes the width from the parent's height and
    /// the height from its width, giving 100 by 300; None leaves the element's own 10 by 10.
    /// </summary>
    [Theory]
    [InlineData(ParentFitter.CalculateAxisMode.FromOrthogonalParent, 100f, 300f)]
    [InlineData(ParentFitter.CalculateAxisMode.FromParent, 300f, 100f)]
    [InlineData(ParentFitter.CalculateAxisMode.None, 10f, 10f)]
    public void An_element_is_as_large_as_its_parent_or_as_its_parent_turned(ParentFitter.CalculateAxisMode mode, float width, float height)
    {
        using var host = new TestHost();
        var element = UiBuilder.Canvas().Add<RectTransform>("parent", 0f, 0f, 300f, 100f).Add<RectTransform>("element", 0f, 0f, 10f, 10f);
        // The element is off while the modes are set, so that switching it on finds both in place.
        // The size is then read without a step, so activation itself has to apply it.
        element.SceneObject.SetActive(false);
        var fitter = element.SceneObject.Add<ParentFitter>();
        (fitter.widthMode, fitter.heightMode) = (mode, mode);
        element.SceneObject.SetActive(true);
        Assert.Equal(new Vector2(width, height), element.Rect.Size);
    }

    /// <summary>
    /// With a minimum of 2 seconds, 1 second is too short, and 9 seconds still fire once and not
    /// again every 2 seconds.
    /// </summary>
    [Theory]
    [InlineData(1.0, 0)]
    [InlineData(2.5, 1)]
    [InlineData(9.0, 1)]
    public void What_waits_for_a_choice_happens_once_when_it_has_lasted(double seconds, int times)
    {
        using var host = new TestHost();
        var trigger = new SceneObject("Control").Add<SelectedForMinimumTimeTrigger>();
        var happened = 0;
        trigger.minimumTime = 2f;
        trigger.action.Add(() => happened++);
        var data = new BaseEventData(new SceneObject("Events").Add<EventSystem>());
        // The second round shows that deselecting resets the trigger. Two rounds of 1 second must
        // not add up to 2, and after a long round the action must be able to fire again.
        for (var round = 1; round <= 2; round++)
        {
            trigger.OnSelect(data);
            for (var time = 0.0; time < seconds; time += 0.1)
            {
                trigger.OnUpdateSelected(data);
                host.Step(1, 0.1);
            }
            trigger.OnDeselect(data);
            Assert.Equal(times * round, happened);
        }
    }

    [Fact]
    public void A_text_names_the_keys_of_a_command_while_there_are_any()
    {
        using var rig = new InputRig();
        // The name shown depends on the controller used last, so the keyboard is chosen before the
        // component looks up its command.
        InputMapping.LastControllerInput = InputMapping.AllControllers.First(static c => c.GetControllerType() == GameControllerType.Keyboard);
        var place = UiBuilder.Canvas().Add<RectTransform>("text", 0f, 0f, 10f, 10f);
        place.SceneObject.Add<CustomUIText>();
        var names = place.SceneObject.Add<AssignKeyNameToStringParam>();
        (names.text, names.command, names.toDisableIfNoMappings) = (place.SceneObject.Add<TranslatedText>(), ZelkCommands.GotoNextCue, new SceneObject("Hint"));
        rig.Host.Step(2);
        Assert.Equal(("Page Down", true), (names.text.StringParam1, names.toDisableIfNoMappings.ActiveSelf));
        names.command = ZelkCommands.None;
        rig.Host.Step(2);
        // Without a mapping the hint goes off, while the text keeps the last name it was given.
        Assert.Equal(("Page Down", false), (names.text.StringParam1, names.toDisableIfNoMappings.ActiveSelf));
    }
}
