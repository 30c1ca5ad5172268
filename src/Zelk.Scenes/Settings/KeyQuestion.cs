/*
 * Builds a hidden column with two empty texts, one for what to press and one for the device, and
 * hands both to an InputMappingWizard with the keys of its messages.
 */
using Zelk.Input;

namespace Zelk.Scenes;

/// <summary>What the dialog shows while it waits for the key that the player wants.</summary>
internal static class KeyQuestion
{
    public static ModalMessageDialog.NamedElements Build(RectTransform box)
    {
        var place = box.Box(InputMappingWizard.ElementName, 0f, 0f);
        var column = place.Column(8f);
        // Both texts are made with a height of 0, so the column has to give them theirs.
        column.ControlHeight = true;
        var wizard = place.SceneObject.Add<InputMappingWizard>();
        wizard.pressAButtonToMapToControlTranslation = "Controls_PressAButton";
        (wizard.moveTheMouseTranslation, wizard.pushAStickTranslation) = ("Controls_MoveTheMouse", "Controls_PushAStick");
        (wizard.spinTheWheelCounterClockwiseTranslation, wizard.counterClockwiseTranslation) = ("Controls_TurnTheWheel", "Controls_CounterClockwise");
        var text = place.Box("What to press", 0f, 0f).Text("", 17f, TextAlignment.Center);
        (text.Wraps, wizard.tutorialText) = (true, text);
        wizard.deviceText = place.Box("Where", 0f, 0f).Text("", 14f, TextAlignment.Center, MenuColor.Soft);
        // Starts hidden and goes to the dialog under the same name that its box has.
        place.SceneObject.SetActive(false);
        return new ModalMessageDialog.NamedElements { name = InputMappingWizard.ElementName, element = place.SceneObject };
    }
}
