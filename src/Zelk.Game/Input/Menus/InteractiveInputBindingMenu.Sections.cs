/*
 * Keeps one shared list of devices, grouped into sections, for whoever asks. A query first brings
 * the list up to date, at most once per frame, and the sections are built anew only when the
 * devices differ from those seen before. Section objects are reused, so a counter and not the
 * length of the list says how many are valid. Titles are made on demand and kept until the section
 * is reset or the translations change.
 */
namespace Zelk.Input;

/// <summary>Sorts all controllers into sections, each of which the player thinks of as one device.</summary>
public sealed partial class InteractiveInputBindingMenu
{
    /// <summary>
    /// Only the first _validControllerCollectionsCount entries are in use; those behind them are
    /// empty and wait to be used again.
    /// </summary>
    private static readonly List<ControllerCollection> _validControllerCollections = [];
    /// <summary>
    /// The two lists trade places when the devices change, so that a check needs no new list.
    /// </summary>
    private static List<IGameController> _allValidControllers = [], _tmpAllValidControllers = [];
    private static int _validControllerCollectionsCount;
    /// <summary>
    /// Null makes the next query check again, even within the same frame.
    /// </summary>
    private static int? _lastCheckedControllersOnFrame;

    static InteractiveInputBindingMenu() => StaticState.OnReset(static () =>
    {
        _validControllerCollections.Clear();
        _allValidControllers.Clear();
        _validControllerCollectionsCount = 0;
        _lastCheckedControllersOnFrame = null;
        _userFriendlyCommandKeys = null;
    });

    /// <summary>Controllers whose bindings are changed together.</summary>
    public sealed class ControllerCollection
    {
        public readonly List<IGameController> controllerCollection = [];
        private string? name;
        private int translationsChangeCount;

        /// <summary>As the player calls it.</summary>
        public string Name
        {
            get
            {
                if (Utils.UpdateValue(ref translationsChangeCount, TranslationSystem.GenerationId)) name = null;
                return name ??= MakeName();
            }
        }

        internal void Reset()
        {
            controllerCollection.Clear();
            name = null;
        }

        /// <summary>
        /// A section that starts with an XR hand is named after that hand alone. A single device is
        /// numbered among all devices, and several are joined without repeats, as in "A / B".
        /// </summary>
        private string MakeName() => controllerCollection switch
        {
            [] => "",
            [IXRGameController hand, ..] => GetControllerTitle((IGameController)hand, []),
            [var only] => GetControllerTitle(only, _allValidControllers),
            _ => string.Join(" / ", controllerCollection.Select(static c => GetControllerTitle(c, [])).Distinct()),
        };
    }

    /// <summary>The sections of all devices whose bindings can be seen.</summary>
    public static BasicListEnumerator<ControllerCollection> GetValidControllers()
    {
        UpdateValidControllersIfNeeded();
        return new BasicListEnumerator<ControllerCollection>(_validControllerCollections, IntRange.FromCount(_validControllerCollectionsCount));
    }

    /// <summary>
    /// Both have to hold: there is something to bind or an external editor, and the type is one of
    /// the four.
    /// </summary>
    public static bool AllowController(IGameController controller) =>
        controller is IMappableGameController { BindableCommands.Count: > 0 } or IGameControllerWithExternalEditor &&
        controller.GetControllerType() is GameControllerType.Keyboard or GameControllerType.Mouse or GameControllerType.Midi or GameControllerType.Controller;

    /// <summary>
    /// Either side may agree to the combination, so the order of the arguments doesn't matter.
    /// </summary>
    public static bool PutControllersTogether(IGameController? a, IGameController? b) =>
        a != null && b != null && (a.CombineControllerMappings(b) || b.CombineControllerMappings(a));

    public static bool CanSplitController(IGameController? controller) =>
        controller?.ParentService is IInputServiceWithControllerSplitting service && service.CanSplit(controller);

    public static bool CanRemoveSplitController(IGameController? controller) =>
        controller?.ParentService is IInputServiceWithControllerSplitting service && service.CanRemoveSplitController(controller);

    /// <summary>What a controller is called; of several that are alike, which one it is.</summary>
    public static string GetControllerTitle(IGameController controller, IReadOnlyList<IGameController> controllers)
    {
        var title = controller.GetTranslationKeyOrName();
        title = TranslationSystem.Instance?.GetTranslationOrKey(title) ?? title;
        int count = 0, place = 0;
        foreach (var other in new BasicListEnumerator<IGameController>(controllers))
        {
            // Alike means the same class and the same device key. The second of three gets
            // "(2/3)"; with an empty list the count stays 0 and the title stays plain.
            if (other.GetType() != controller.GetType() || other.GetDeviceKey() != controller.GetDeviceKey()) continue;
            count++;
            if (other == controller) place = count;
        }
        return count < 2 ? title : $"{title} ({place}/{count})";
    }

    private static void UpdateValidControllersIfNeeded()
    {
        if (_lastCheckedControllersOnFrame == Clock.Frame) return;
        _lastCheckedControllersOnFrame = Clock.Frame;
        CollectControllers(_tmpAllValidControllers);
        // With the same devices in the same order the sections stay as they are, together with
        // their names.
        if (_tmpAllValidControllers.EqualsList(_allValidControllers)) return;
        (_allValidControllers, _tmpAllValidControllers) = (_tmpAllValidControllers, _allValidControllers);
        _validControllerCollectionsCount = 0;
        // Resets the unused ones too, so that no section keeps a device that is gone.
        foreach (var section in _validControllerCollections) section.Reset();
        foreach (var controller in _allValidControllers)
            if (AllowController(controller)) FindSection(controller).controllerCollection.Add(controller);
    }

    /// <summary>Those of all services, in the order of these.</summary>
    internal static void CollectControllers(List<IGameController> controllers)
    {
        // Emptied before the manager is looked for, so without one the caller gets an empty list
        // and not the old devices.
        controllers.Clear();
        if (PlayerServiceManager.Instance is not { } manager) return;
        foreach (var service in manager.GetProviders<IInputService>()) service.GetAllGameControllers(controllers);
    }

    private static ControllerCollection FindSection(IGameController controller)
    {
        // The first section with a fitting member wins. A device that would fit two sections
        // doesn't join them.
        for (var i = 0; i < _validControllerCollectionsCount; i++)
            foreach (var member in _validControllerCollections[i].controllerCollection)
                if (PutControllersTogether(controller, member)) return _validControllerCollections[i];
        // A new object is made only when all the existing ones are in use.
        if (_validControllerCollectionsCount == _validControllerCollections.Count) _validControllerCollections.Add(new ControllerCollection());
        return _validControllerCollections[_validControllerCollectionsCount++];
    }
}
