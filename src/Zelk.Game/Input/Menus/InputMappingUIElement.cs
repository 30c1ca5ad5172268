/*
 * Shows one binding, which may stand for several keys on several devices, and passes its changes
 * on to those devices. SetUp has to run first: it copies the keys that removal, sensitivity and
 * the tint read later, and sizes the element to what it shows. OnUpdate notes when a key was last
 * used and derives the tint from that time. A change to a device's mapping is made between the
 * begin and end calls of its controller.
 */
namespace Zelk.Input;

/// <summary>A key in a row of the binding menu. It stands back while the key is used, so that the player finds it.</summary>
public sealed class InputMappingUIElement : Behaviour
{
    /// <summary>
    /// Up to 0.5 s after the last use the alpha stays 0.4, at 0.875 s it is 0.4 + 0.6 * 0.5 = 0.7,
    /// and from 1.25 s on it is 1.
    /// </summary>
    private const float UsedValue = 0.5f, UsedAlpha = 0.4f, StaysUsed = 0.5f, Returns = 0.75f;

    public CustomUIText? inputText;

    /// <summary>With a button.</summary>
    public SceneObject? removeButton;

    /// <summary>Takes its place below the name of a key that can't be removed.</summary>
    public SceneObject? shownIfFixed;

    /// <summary>With the sensitivity of a wheel.</summary>
    public ZuNavigableOptionMultiChoice? optionsInput;
    public HdrMeshEffect? inputTextHdrColor;

    /// <summary>Beside the name: room for the sign that removes, and for the sensitivity.</summary>
    public float margin, removeWidth, optionWidth;

    private readonly List<BoundKey> keys = [];
    [NotStored] private string? _nameBeingDisplayed;
    [NotStored] private float receivedInputLast;
    [NotStored] private ZuNavigableOptionMultiChoice.Callbacks? _sensCallbacks;

    public IReadOnlyList<BoundKey> Keys => keys;

    /// <summary>Weak just after an input, and back to full strength a moment later.</summary>
    public static Color GetTintColorForTimeSinceUse(float receivedTime) =>
        Color.White.WithAlpha(UsedAlpha + (1f - UsedAlpha) * ((Clock.UnscaledTime - receivedTime - StaysUsed) / Returns).Clamp01());

    public void SetUp(bool isMappable, string keyName, List<BoundKey> controllersAndKeys)
    {
        keys.Clear();
        keys.AddRange(controllersAndKeys);
        if (Utils.UpdateClass(ref _nameBeingDisplayed, keyName) && inputText.IsAlive()) inputText.Text = keyName.Replace("Channel:", "").TrimEnd();
        var canRemove = isMappable && !IsNeeded();
        removeButton.SetActiveIfNeeded(canRemove);
        shownIfFixed.SetActiveIfNeeded(!canRemove);
        var hasOption = isMappable && SetUpSensitivity();
        optionsInput.Alive()?.SceneObject.SetActiveIfNeeded(hasOption);
        // Pulls the right edge in by the width of the option, so that the button and the
        // sensitivity don't overlap.
        if (removeButton?.RectTransform is { } remove) remove.OffsetMax = new Vector2(hasOption ? -optionWidth : 0f, 0f);
        ((RectTransform)Transform).SetSize(0, inputText!.PreferredWidth + margin + (canRemove ? removeWidth : 0f) + (hasOption ? optionWidth : 0f));
    }

    public void Remove() => SceneObject.FindInAncestors<ControlMappingGroup>()?.RemoveInputBinding(this);

    /// <returns>Whether one was removed.</returns>
    public bool RemoveBinding()
    {
        var isRemoved = false;
        foreach (var (device, key, command) in keys)
        {
            if (device is not IMappableGameController controller) continue;
            controller.BeginModifyingMapping();
            isRemoved = controller.RemoveMapping(command, key);
            controller.EndModifyingMapping();
            // Another pass would overwrite the result, so the first success ends the loop. A
            // controller that removes nothing lets the next one try.
            if (isRemoved) break;
        }
        keys.Clear();
        return isRemoved;
    }

    public void SetSensitivity(int newValue)
    {
        // The value counts hundredths, so 150 sets 1.5. A key without adjustable sensitivity on a
        // mappable device ends the search, and so does the first controller that accepts the
        // change.
        foreach (var (device, key, command) in keys)
        {
            if (device is not IMappableGameController controller) continue;
            if (key is not IKeyWithSensitivity { CanSetSensitivity: true } sensitive) return;
            sensitive.Sensitivity = newValue / 100f;
            controller.BeginModifyingMapping();
            var isModified = controller.ModifyMapping(command, key);
            controller.EndModifyingMapping();
            if (isModified) return;
        }
    }

    protected override void OnUpdate()
    {
        foreach (var bound in keys)
            if (IsUsed(bound.Key)) receivedInputLast = Clock.UnscaledTime;
        var tint = GetTintColorForTimeSinceUse(receivedInputLast);
        if (inputTextHdrColor.IsAlive() && inputTextHdrColor.Tint != tint) inputTextHdrColor.Tint = tint;
    }

    /// <summary>
    /// An EngineInputSystemKey counts only while pressed. Other keys also count when moved past 0.5
    /// in either direction, so -0.6 is a use.
    /// </summary>
    private static bool IsUsed(IKey key) => key.IsPressed || (key is not EngineInputSystemKey && MathF.Abs(key.Value) > UsedValue);

    /// <summary>The last key for something that nobody can do without.</summary>
    private bool IsNeeded()
    {
        // One such key is enough to make the whole element fixed. With two handles left for the
        // command, either may still go.
        foreach (var (controller, _, command) in keys)
            if (InputMapping.NeverWithoutKey.Contains(command) && controller.GetKeyHandles(ActionSets.None, command) is { Count: 1 }) return true;
        return false;
    }

    private bool SetUpSensitivity()
    {
        if (!optionsInput.IsAlive() ||
            keys is not [{ Command: ZelkCommands.MidiWheelDelta or ZelkCommands.CursorWheelDelta or ZelkCommands.ControllerWheelDelta } first, ..] ||
            first.Key is not IKeyWithSensitivity { CanSetSensitivity: true } sensitive) return false;
        // Made once and kept when the element is set up for other keys, which works because the
        // range looks at the keys when it is asked for. In hundredths, it runs from -5 to 5 for a
        // mouse and from -100 to 100 otherwise.
        _sensCallbacks ??= new(
            () => keys is [{ Controller: MouseGameController }, ..] ? new IntRange(-500, 501) : new IntRange(-10000, 10001),
            ZuNavigableOptionMultiChoice.DefaultNumberValueTextRequest, null, SetSensitivity);
        optionsInput.SetCallbacksAndValue((sensitive.Sensitivity * 100f).RoundToInt(), _sensCallbacks.Value);
        return true;
    }
}
