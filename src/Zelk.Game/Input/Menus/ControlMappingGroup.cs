/*
 * Shows one command with its keys and lets the player add or remove them. SetUp gathers the live
 * keys of the given controllers, merges those with the same name into one entry, and fills
 * elements borrowed from the menu's pool, which go back when they are no longer needed. Adding and
 * removing change the bindings first and then have the menu rebuild, which brings the new keys
 * into view. While the row is active, each update shrinks the key area if the keys are too wide
 * for it.
 */
namespace Zelk.Input;

/// <summary>A row of the binding menu: a command, its keys, and a button that adds one.</summary>
public sealed class ControlMappingGroup : Behaviour
{
    private const float Gap = 4f;

    /// <summary>
    /// Shared by all rows and filled anew in each SetUp. Only the first _entryCount entries count;
    /// those behind are left from longer rows and kept for reuse.
    /// </summary>
    private static readonly List<KeyEntry> s_tmpKeysToNamesMap = [];
    private static int _entryCount;

    /// <summary>Stands there instead of keys.</summary>
    public SceneObject? spacingIfEmpty;
    public TranslatedText? headerText;
    public Button? addMappingButton;

    /// <summary>Shown on every other row.</summary>
    public SceneObject? alternatingBacking;

    /// <summary>The keys stand here, smaller when they are many.</summary>
    public RectTransform? keyArea;

    private readonly List<InputMappingUIElement> mappingList = [];
    [NotStored] private ParentComponentGetter<InteractiveInputBindingMenu> _parentInputBindingMenu;
    [NotStored] private ZuNavigable? _addNavigable;
    [NotStored] private float _width;

    /// <summary>All keys that look alike to the player.</summary>
    private sealed class KeyEntry
    {
        /// <summary>
        /// Compares names only where priorities are equal, and by ordinal, so that the order does
        /// not depend on the language.
        /// </summary>
        public static readonly IComparer<KeyEntry> InOrder = Comparer<KeyEntry>.Create(static (a, b) =>
            a.Priority != b.Priority ? a.Priority.CompareTo(b.Priority) : string.CompareOrdinal(a.name, b.name));

        public string name = "";
        public readonly List<BoundKey> keys = [];

        /// <summary>
        /// The first key that was collected speaks for the whole entry.
        /// </summary>
        public int Priority => keys.Count > 0 ? keys[0].Key.GetDisplayPriority() : int.MaxValue;
    }

    [field: NotStored] public ZelkCommands Command { get; private set; }

    public IReadOnlyList<InputMappingUIElement> MappingList => mappingList;

    /// <summary>
    /// The row must stand below a menu in the scene before it is set up, added to or removed from.
    /// </summary>
    private InteractiveInputBindingMenu Menu => _parentInputBindingMenu.GetValue(this)!;

    public void SetUp(bool isMappable, IReadOnlyList<IGameController> controllers, ZelkCommands command, int index)
    {
        Command = command;
        alternatingBacking.SetActiveIfNeeded(index % 2 == 0);
        if (addMappingButton.IsAlive())
        {
            addMappingButton.SceneObject.Name = $"Add {command}";
            addMappingButton.SceneObject.SetActiveIfNeeded(isMappable);
        }
        if (headerText.IsAlive())
            (headerText.Translation, headerText.TextToAppend) = (null, InteractiveInputBindingMenu.GetUserFriendlyStringForCommand(command));

        CollectKeys(controllers);
        // Elements from the last time are filled again, and the pool is asked only for what is
        // lacking: with 2 elements and 3 entries, one is fetched.
        for (var i = 0; i < _entryCount; i++)
        {
            if (i == mappingList.Count)
            {
                var element = Menu.MappingElementsPool.Get();
                element.Transform.SetParent(keyArea);
                mappingList.Add(element);
            }
            mappingList[i].SetUp(isMappable, s_tmpKeysToNamesMap[i].name, s_tmpKeysToNamesMap[i].keys);
        }
        RemoveElementsFrom(_entryCount);
        spacingIfEmpty.SetActiveIfNeeded(mappingList.Count == 0);
        Arrange();
    }

    public void StartAddInputWizard() =>
        InputMappingWizard.StartWizard(Menu.CurrentControllers, Command == ZelkCommands.MidiWheelDelta, AddInputBinding, Command);

    /// <summary>
    /// Closes the dialog even when nothing came of it or the controller has the binding already.
    /// The change stands between Begin and End, and the menu is rebuilt only after End.
    /// </summary>
    public void AddInputBinding(ISerializableControl? control, IMappableGameController? controller)
    {
        ModalMessageDialog.Instance?.CloseMessage();
        if (control == null || controller == null || controller.MappingExists(control)) return;
        controller.BeginModifyingMapping();
        var isAdded = controller.AddMapping(control);
        controller.EndModifyingMapping();
        if (isAdded) Menu.Rebuild();
        else TellWhoKeepsIt((IGameController)controller, control);
    }

    /// <summary>It is the only one for something that nobody can do without.</summary>
    private static void TellWhoKeepsIt(IGameController controller, ISerializableControl control)
    {
        // Looks for the key among the commands that must keep one, names the first that has it,
        // and stays silent if none does.
        foreach (var command in InputMapping.NeverWithoutKey)
            foreach (var key in new BasicListEnumerator<IKey>(controller.GetKeyHandles(ActionSets.None, command)))
            {
                if (!control.IsTheSameAsKey(key)) continue;
                var name = InteractiveInputBindingMenu.GetUserFriendlyStringForCommand(command);
                ModalMessageDialog.Instance?.AddMessage(
                    new TranslationReference("Controls_LastKey").Formated(key.GetName().TrimEnd(), name),
                    null, ModalMessageDialog.EmptyCallback, new TranslationReference("Accept"));
                return;
            }
    }

    public void RemoveInputBinding(InputMappingUIElement element)
    {
        // Taken before the rebuild, which may fill the list anew. After the last of 3 keys is
        // removed, place 2 becomes Min(2, 1) = 1, so the selection moves to the new last key.
        var place = mappingList.IndexOf(element);
        if (!element.RemoveBinding()) return;
        Menu.Rebuild();
        // The rebuild may have switched this row off, and then nothing in it can be selected.
        if (!IsActiveAndEnabled) return;
        // A key that has to stay has no sign to press.
        var next = mappingList.GetElementOrDefault(Math.Min(place, mappingList.Count - 1))?.removeButton is { ActiveSelf: true } remove
            ? remove : addMappingButton.Alive()?.SceneObject;
        next?.Get<ZuNavigable>()?.BecomeSelected();
    }

    public void Clear() => RemoveElementsFrom(0);

    protected override void OnEnable()
    {
        _addNavigable = addMappingButton.Alive()?.SceneObject.Get<ZuNavigable>();
        if (_addNavigable.IsAlive()) _addNavigable.forceExpanded = false;
    }

    protected override void OnUpdate()
    {
        FitKeys();
        // Stays expanded as long as the selection is anywhere within this row, on a key as well as
        // on the button itself.
        if (_addNavigable.IsAlive()) _addNavigable.forceExpanded = UIUtils.SelectedObject.Alive()?.Transform.IsChildOf(Transform) == true;
    }

    private void RemoveElementsFrom(int count)
    {
        // Goes backwards, so that removing an element does not shift those still to be visited.
        for (var i = mappingList.Count - 1; i >= count; i--)
        {
            Menu.MappingElementsPool.Release(mappingList[i]);
            mappingList.RemoveAt(i);
        }
    }

    private void CollectKeys(IReadOnlyList<IGameController> controllers)
    {
        _entryCount = 0;
        foreach (var controller in new BasicListEnumerator<IGameController>(controllers))
        {
            AddKeyHandles(controller, Command);
            // The row for tapping the wheel also takes in the keys for grabbing it, unless the
            // menu shows those separately; each key keeps its own command in its BoundKey.
            if (Command != ZelkCommands.TapWheelButton) continue;
            // Holding the wheel taps it.
            if (!InteractiveInputBindingMenu.ShowSeparateGrab) AddKeyHandles(controller, ZelkCommands.CursorGrabWheel);
            if (!InteractiveInputBindingMenu.ShowSeparateMotionButtons(controller)) AddKeyHandles(controller, ZelkCommands.MotionGrabWheel);
        }
        // Sorts only the entries in use; old ones behind them would otherwise mix in.
        s_tmpKeysToNamesMap.Sort(0, _entryCount, KeyEntry.InOrder);
    }

    private static void AddKeyHandles(IGameController controller, ZelkCommands command)
    {
        // Keys without a name are left out, as there would be nothing to show.
        foreach (var key in new BasicListEnumerator<IKey>(controller.GetKeyHandles(ActionSets.None, command)))
            if (key.GetName() is { Length: > 0 } name) FindEntry(name).keys.Add(new BoundKey(controller, key, command));
    }

    /// <summary>
    /// Finds the entry of that name or takes the next one, clearing what an earlier row left in it.
    /// Two controllers with a key of the same name thus share one element.
    /// </summary>
    private static KeyEntry FindEntry(string name)
    {
        for (var i = 0; i < _entryCount; i++)
            if (s_tmpKeysToNamesMap[i].name == name) return s_tmpKeysToNamesMap[i];
        if (_entryCount == s_tmpKeysToNamesMap.Count) s_tmpKeysToNamesMap.Add(new KeyEntry());
        var entry = s_tmpKeysToNamesMap[_entryCount++];
        entry.name = name;
        entry.keys.Clear();
        return entry;
    }

    /// <summary>
    /// Sets the keys side by side and keeps their total width for FitKeys. Widths of 30 and 50 give
    /// the places 0 and 34 and a total of 88, the last gap included.
    /// </summary>
    private void Arrange()
    {
        _width = 0f;
        foreach (var element in mappingList)
        {
            var rect = (RectTransform)element.Transform;
            rect.AnchoredPosition = new Vector2(_width, 0f);
            _width += rect.Rect.width + Gap;
        }
    }

    private void FitKeys()
    {
        if (!keyArea.IsAlive()) return;
        // Keys 88 wide in an area of 44 are drawn at half size. An area that has no width yet
        // leaves the scale at 1 and avoids a scale of 0.
        var scale = _width > keyArea.Rect.width && keyArea.Rect.width > 0f ? keyArea.Rect.width / _width : 1f;
        if (keyArea.LocalScale.X != scale) keyArea.LocalScale = new Vector3(scale);
    }
}
