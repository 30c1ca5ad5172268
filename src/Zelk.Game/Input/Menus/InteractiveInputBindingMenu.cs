/*
 * Keeps the rows of the menu in step with one section of devices. Each frame it compares the
 * section, its key change counts, the translations and the settings for turning with what it
 * showed last, and builds the page again only if something differs. Then come the objects and
 * buttons for the devices, and after them the rows, taken from a pool and given back to it.
 * Actions such as splitting or resetting change the devices and then force such a rebuild. The
 * sections themselves are static and shared, so the menu holds copies of the devices it shows.
 */
namespace Zelk.Input;

/// <summary>
/// Shows for one device after the other which keys give which command, and lets the player change them. It follows every
/// change, whoever makes it.
/// </summary>
public sealed partial class InteractiveInputBindingMenu : Behaviour, ISetToDefaultsHandler
{
    private const float RowGap = 3f;

    /// <summary>Chooses the device.</summary>
    public ZuNavigableOptionMultiChoice? ActiveControllerMappingPicker;

    /// <summary>Whether commands of the track editor are listed. Without it they are not.</summary>
    public ZuNavigableOptionMultiChoice? showEditorBindingsToggle;

    /// <summary>With a <see cref="ControlMappingGroup"/>.</summary>
    public SceneObject? controlGroupTemplate;

    /// <summary>With an <see cref="InputMappingUIElement"/>.</summary>
    public SceneObject? inputMappingUIElementTemplate;
    public VerticalLayoutGroup? rootVerticalLayout;
    public ZuNavigableButton? splitControllerButton, removeSplitControllerButton;

    /// <summary>What only some devices need.</summary>
    public EnableWithControllerType[] enableWithControllerTypes = [];

    /// <summary>For devices whose keys are chosen in a program of their own.</summary>
    public ZuNavigableButton? launchExternalEditorButton;

    /// <summary>
    /// Listed for a section with an external editor, whatever its devices say can be bound.
    /// </summary>
    private static readonly ZelkCommands[] ExternalCommandsToDisplay =
        [ZelkCommands.TapDrumButton, ZelkCommands.TapWheelButton, ZelkCommands.MotionGrabWheel, ZelkCommands.CursorGrabWheel, ZelkCommands.Pause];

    /// <summary>
    /// The row at an index shows the command at the same index in _commands.
    /// </summary>
    private readonly List<ControlMappingGroup> controlMappingGroups = [];
    private readonly List<IGameController> currentControllers = [];
    /// <summary>
    /// Runs parallel to currentControllers: the KeyChangeCount that each had when the page was
    /// built.
    /// </summary>
    private readonly List<int> controllersKeyChangeCount = [];
    private readonly List<ZelkCommands> _commands = [];
    /// <summary>
    /// The index of the section shown. It may be out of range after devices have gone, until
    /// UpdateCurrentControllersIfNeeded wraps it.
    /// </summary>
    [NotStored] private int currentMappableControllerIndex, _translationsChangeCount;
    [NotStored] private (bool, bool, bool, bool) _waysToTurn;
    /// <summary>
    /// Parents for pooled objects that are out of use. They are inactive themselves, so what lies
    /// in them isn't seen though it is active.
    /// </summary>
    [NotStored] private RectTransform? inactiveControlGroups, inactiveMappingElements;
    [NotStored] private ObjectPool<ControlMappingGroup>? _mappingGroupPool;
    [NotStored] private ObjectPool<InputMappingUIElement>? _mappingElementsPool;

    /// <summary>Objects that are seen while a device of the kind is shown.</summary>
    public struct EnableWithControllerType
    {
        public GameControllerType controllerType;

        /// <summary>A part of the name of the controller's class, where its kind says too little.</summary>
        public string? specificTypeName;
        public SceneObject[] objectsToEnable;

        /// <summary>
        /// A given name replaces the test of the type altogether. It is searched for in the full
        /// name of the class, namespace included, and case matters.
        /// </summary>
        public readonly bool IsFor(IGameController controller) => specificTypeName.IsNullOrEmpty()
            ? controller.GetControllerType() == controllerType
            : controller.GetType().FullName!.Contains(specificTypeName!, StringComparison.Ordinal);
    }

    /// <summary>
    /// Set in OnCreated and null before that.
    /// </summary>
    public ObjectPool<InputMappingUIElement> MappingElementsPool => _mappingElementsPool!;

    /// <summary>Those whose keys are shown.</summary>
    public IReadOnlyList<IGameController> CurrentControllers => currentControllers;

    public IReadOnlyList<ControlMappingGroup> Rows => controlMappingGroups;

    private bool HasExternalEditor => currentControllers.Exists(static controller => controller is IGameControllerWithExternalEditor);

    /// <summary>Shows everything anew.</summary>
    public void Rebuild()
    {
        // The empty list no longer matches the section, so HasChanged reports a change and the
        // page is built again.
        currentControllers.Clear();
        UpdateCurrentControllersIfNeeded();
    }

    public void ResetToGameController(IGameController? controller)
    {
        // Lets the devices be collected again in this very frame, since a split may just have
        // added or removed one.
        _lastCheckedControllersOnFrame = null;
        // A device that is null or in no section gives -1, which becomes the first section.
        currentMappableControllerIndex = Math.Max(FindSectionIndex(controller), 0);
        Rebuild();
    }

    public void LaunchExternalEditor() => (currentControllers.GetElementOrDefault(0) as IGameControllerWithExternalEditor)?.LaunchExternalEditor();

    /// <summary>Those of the device that is shown.</summary>
    public void SetToDefaults()
    {
        foreach (var controller in currentControllers) (controller as IMappableGameController)?.ResetMappingsToDefaults();
        // The argument is read before Rebuild empties the list.
        ResetToGameController(currentControllers.GetElementOrDefault(0));
    }

    public void SplitInputMapping()
    {
        foreach (var controller in currentControllers)
        {
            if (!CanSplitController(controller)) continue;
            if (((IInputServiceWithControllerSplitting)controller.ParentService!).SplitController(controller) is { } part) ResetToGameController(part);
            // Has to leave here. ResetToGameController refills the list that the loop runs over,
            // and going on would throw.
            return;
        }
    }

    /// <summary>Gives one player's part of a device back, and goes on with the device before it.</summary>
    public void RemoveSplitController()
    {
        foreach (var controller in currentControllers)
        {
            if (!CanRemoveSplitController(controller)) continue;
            // Looked up before the removal, because the sections are rebuilt afterwards. From
            // section 2 it goes to the first device of section 1; section 0 has none before it and
            // stays.
            var before = _validControllerCollections[Math.Max(FindSectionIndex(controller) - 1, 0)].controllerCollection[0];
            if (((IInputServiceWithControllerSplitting)controller.ParentService!).RemoveSplitController(controller)) ResetToGameController(before);
            return;
        }
    }

    protected override void OnCreated()
    {
        // The stores come before the pools, whose functions put objects into them.
        inactiveControlGroups = AddStore(nameof(inactiveControlGroups));
        inactiveMappingElements = AddStore(nameof(inactiveMappingElements));
        // Starts at "no". Any change rebuilds the page, as the choice decides which commands get a
        // row.
        showEditorBindingsToggle.Alive()?.SetCallbacksAndValue(0, new(
            static () => new IntRange(0, 2), static value => value == 0 ? "UI_No" : "UI_Yes", null, _ => Rebuild()));
        _mappingGroupPool = new ObjectPool<ControlMappingGroup>(
            () => Make<ControlMappingGroup>(controlGroupTemplate!, inactiveControlGroups),
            row =>
            {
                // The row is emptied before it is put away, so that it doesn't keep its content
                // while in the pool.
                row.Clear();
                row.Transform.SetParent(inactiveControlGroups);
            },
            static row => EngineObject.Destroy(row.SceneObject), 10000);
        _mappingElementsPool = new ObjectPool<InputMappingUIElement>(
            () => Make<InputMappingUIElement>(inputMappingUIElementTemplate!, inactiveMappingElements),
            element => element.Transform.SetParent(inactiveMappingElements),
            static element => EngineObject.Destroy(element.SceneObject), 10000);
    }

    protected override void OnEnable()
    {
        // Whoever came here with the mouse alone looks for the keys of the keyboard, too.
        KeyboardKey.IsKeyboardConnected |= InputDevices.Keyboard != null;
        currentControllers.Clear();
        // Together with the emptied list this makes the menu look at the devices and build its
        // page anew each time it opens.
        _lastCheckedControllersOnFrame = null;
        // Opens on the device used last. If that one has no section, the index from before stays.
        if (FindSectionIndex(InputMapping.LastControllerInput) is >= 0 and var index) currentMappableControllerIndex = index;
        UpdateCurrentControllersIfNeeded();
        // Follows the update, which has brought the index into range. A new choice only stores the
        // index, and the next update shows it. The cast to uint turns -1 into a huge number, so
        // one comparison refuses both ends.
        ActiveControllerMappingPicker.Alive()?.SetCallbacksAndValue(currentMappableControllerIndex, new(
            static () => IntRange.FromCount(_validControllerCollectionsCount),
            static i => (uint)i < (uint)_validControllerCollectionsCount ? _validControllerCollections[i].Name : null,
            null, value => currentMappableControllerIndex = value));
    }

    /// <summary>
    /// Polling is how changes made elsewhere are noticed. While nothing differs, it ends at the
    /// comparison.
    /// </summary>
    protected override void OnUpdate() => UpdateCurrentControllersIfNeeded();

    protected override void OnDisable() => currentControllers.Clear();

    private static int FindSectionIndex(IGameController? controller)
    {
        // Brings the sections up to date first, so the index fits them until the devices change
        // again.
        UpdateValidControllersIfNeeded();
        for (var i = 0; i < _validControllerCollectionsCount; i++)
            if (controller != null && _validControllerCollections[i].controllerCollection.Contains(controller)) return i;
        return -1;
    }

    /// <summary>Holds what is not shown now.</summary>
    private RectTransform AddStore(string name)
    {
        var store = new SceneObject(name, Transform, typeof(RectTransform)) { Layer = SceneObject.Layer };
        // Keeps the store from taking up room if a layout group arranges the menu's children.
        store.Add<LayoutElement>().IgnoreLayout = true;
        store.SetActive(false);
        return store.RectTransform!;
    }

    private static T Make<T>(SceneObject template, Transform parent) where T : Component
    {
        var made = SceneObject.Instantiate(template, parent);
        // Switches the copy on in case the template is off. It still isn't seen while it lies in
        // the inactive store.
        made.SetActive(true);
        return made.Get<T>()!;
    }

    private void UpdateCurrentControllersIfNeeded()
    {
        UpdateValidControllersIfNeeded();
        // Wraps around: with three sections, index 3 becomes 0. Without any section the length is
        // taken as 1, so that it is never zero.
        currentMappableControllerIndex = currentMappableControllerIndex.Repeat(Math.Max(1, _validControllerCollectionsCount));
        if (ActiveControllerMappingPicker.IsAlive())
        {
            // Takes the picker along when the index was changed from here and not by the player.
            ActiveControllerMappingPicker.TargetIndex = currentMappableControllerIndex;
            ActiveControllerMappingPicker.SceneObject.SetActiveIfNeeded(_validControllerCollectionsCount > 1);
        }
        var section = _validControllerCollectionsCount > 0 ? _validControllerCollections[currentMappableControllerIndex].controllerCollection : null;
        // The single & is needed: both UpdateValue calls have to run to store the new values. With
        // && a change of the section would skip them, and the next frame could build the page a
        // second time.
        if (!HasChanged(section) & !Utils.UpdateValue(ref _translationsChangeCount, TranslationSystem.GenerationId) &
            !Utils.UpdateValue(ref _waysToTurn, FindWaysToTurn())) return;
        currentControllers.Clear();
        controllersKeyChangeCount.Clear();
        foreach (var controller in new BasicListEnumerator<IGameController>(section))
        {
            currentControllers.Add(controller);
            // Noted at the moment of building, so that any later change of keys shows as a
            // difference.
            controllersKeyChangeCount.Add(controller.KeyChangeCount);
        }
        ActiveControllerMappingPicker.Alive()?.SetDirty();
        ShowWhatDevicesNeed();
        // Has to come before the rows: it shows or hides the toggle for editor commands, and
        // GetRow reads whether that is active.
        ShowButtons();
        ShowRows();
    }

    private bool HasChanged(List<IGameController>? section)
    {
        if ((section?.Count ?? 0) != currentControllers.Count) return true;
        // Without devices, a change is reported only while old rows are left. Once these are gone,
        // the page isn't built again each frame.
        if (currentControllers.Count == 0) return controlMappingGroups.Count > 0;
        // The counts are equal and not zero here, so the section can't be null.
        for (var i = 0; i < currentControllers.Count; i++)
            if (section![i] != currentControllers[i] || currentControllers[i].KeyChangeCount != controllersKeyChangeCount[i]) return true;
        return false;
    }

    /// <summary>Several kinds may need the same object.</summary>
    private void ShowWhatDevicesNeed()
    {
        // All needs are collected before anything is switched. Entry by entry, a later one that
        // doesn't apply could hide an object that an earlier one has just shown.
        var needed = enableWithControllerTypes.Where(entry => currentControllers.Exists(entry.IsFor))
            .SelectMany(static entry => entry.objectsToEnable).ToHashSet();
        foreach (var entry in enableWithControllerTypes)
            foreach (var part in entry.objectsToEnable) part.SetActiveIfNeeded(needed.Contains(part));
    }

    private void ShowButtons()
    {
        var (canSplit, canRemoveSplit, canEdit) = (false, false, false);
        launchExternalEditorButton.Alive()?.SceneObject.SetActiveIfNeeded(HasExternalEditor);
        foreach (var controller in currentControllers)
        {
            canSplit |= CanSplitController(controller);
            canRemoveSplit |= CanRemoveSplitController(controller);
            // Needs a device that started with player 0 and is a keyboard or a MIDI device. One
            // such device in the section is enough.
            canEdit |= controller is BaseGameController { InitialPlayerId: 0 } &&
                controller.GetControllerType() is GameControllerType.Keyboard or GameControllerType.Midi;
        }
        showEditorBindingsToggle.Alive()?.SceneObject.SetActiveIfNeeded(canEdit);
        splitControllerButton.Alive()?.SceneObject.SetActiveIfNeeded(canSplit);
        removeSplitControllerButton.Alive()?.SceneObject.SetActiveIfNeeded(canRemoveSplit);
    }

    private void ShowRows()
    {
        FindCommands();
        // Rows already there are set up again in place, and the pool is asked only for those that
        // are missing.
        for (var i = 0; i < _commands.Count; i++)
        {
            if (i == controlMappingGroups.Count)
            {
                var row = _mappingGroupPool!.Get();
                row.Transform.SetParent(rootVerticalLayout!.Transform);
                controlMappingGroups.Add(row);
            }
            // With an external editor in the section the rows are set up as not mappable, so the
            // keys are only shown.
            controlMappingGroups[i].SetUp(!HasExternalEditor, currentControllers, _commands[i], i);
        }
        // Runs backwards, so that removing a row doesn't move those still to be checked. With 12
        // rows and 9 commands, rows 11, 10 and 9 go.
        for (var i = controlMappingGroups.Count - 1; i >= _commands.Count; i--)
        {
            _mappingGroupPool!.Release(controlMappingGroups[i]);
            controlMappingGroups.RemoveAt(i);
        }
        // The first row stands for the height of all. Nine rows of 40 give 9 * (40 + 3) = 387.
        var height = controlMappingGroups.Count == 0 ? 0f : ((RectTransform)controlMappingGroups[0].Transform).Rect.height;
        ((RectTransform)rootVerticalLayout!.Transform).SetSize(1, controlMappingGroups.Count * (height + RowGap));
    }

    private void FindCommands()
    {
        _commands.Clear();
        if (HasExternalEditor)
        {
            _commands.AddRange(ExternalCommandsToDisplay);
            return;
        }
        // Several commands may lead to the same row, as a grab does when it is listed as the tap.
        // AddUnique keeps the first, so each row appears once, in the order in which the devices
        // list them.
        foreach (var controller in currentControllers)
            foreach (var command in new BasicListEnumerator<ZelkCommands>((controller as IMappableGameController)?.BindableCommands))
                if (GetRow(controller, command) is not ZelkCommands.None and var row) _commands.AddUnique(row);
        // Stable: what is not needed first keeps its order.
        var sorted = _commands.OrderBy(static command => (uint)Array.IndexOf(NeededFirst, command)).ToArray();
        // The sorted commands are already in an array of their own; a lazy query would find its
        // source emptied here. A command missing from NeededFirst has index -1, which as uint is
        // the largest value and sorts last.
        _commands.Clear();
        _commands.AddRange(sorted);
    }

    /// <summary>Where the keys of a command are listed; none for those that are not.</summary>
    private ZelkCommands GetRow(IGameController controller, ZelkCommands command) => command switch
    {
        _ when InputMapping.IsEditorCommand(command) =>
            showEditorBindingsToggle.Alive() is { SceneObject.ActiveSelf: true, TargetIndex: 1 } ? command : ZelkCommands.None,
        ZelkCommands.CursorGrabWheel when !ShowSeparateGrab => ZelkCommands.TapWheelButton,
        ZelkCommands.MotionGrabWheel when !ShowSeparateMotionButtons(controller) => ZelkCommands.TapWheelButton,
        ZelkCommands.MotionReleaseWheel when !ShowMotionRelease(controller) => ZelkCommands.None,
        _ => command,
    };
}
