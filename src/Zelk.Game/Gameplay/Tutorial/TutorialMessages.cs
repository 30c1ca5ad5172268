/*
 * Picks the tutorial that fits a game state or a named place, and hands its messages to the modal
 * dialog. InitTutorials takes the list from the build settings and listens for states that become
 * active; each such state is looked up by its name. The lookup works on static lists of unseen
 * tutorials, which are rebuilt when ChangeCount differs from the count they were built for.
 * Showing a tutorial enters its id in the player's seen list, which keeps it out of the next
 * rebuild.
 */
namespace Zelk.Gameplay;

/// <summary>Everything that the game explains in words, in the order of importance.</summary>
[StoredType("TutorialMessages")]
public sealed partial class TutorialMessages : DataAsset
{
    public int nextUniqueId = 10;
    public List<TutorialMessage> messages = [];
    public int changeCount = 1;

    private static readonly List<TutorialMessage> _unseenMessages = [];
    /// <summary>
    /// Keyed by the name of a state or place. Each entry carries the tutorial's own requirements
    /// and those of the place in one array.
    /// </summary>
    private static readonly Dictionary<string, List<(TutorialMessage Tutorial, TutorialMessage.Requirement[] Needs)>>
        _unseenMessagesForEntryPointName = [];

    private static int _unseenMessagesBuiltForChangeCount;

    static TutorialMessages() => StaticState.OnReset(static () =>
    {
        Instance = null;
        // Returns the stamp to its starting value, so that lists from before the reset are not
        // taken for current ones once a new Instance has a count other than 0.
        _unseenMessagesBuiltForChangeCount = 0;
    });

    public static TutorialMessages? Instance { get; private set; }

    /// <summary>Moves when there may be something else to tell.</summary>
    public static int ChangeCount => (SeenTutorials?.ChangeCount ?? 0) + (Instance.Alive()?.changeCount ?? 0);

    public static IReadOnlyList<TutorialMessage> UnseenMessages
    {
        get
        {
            if (Instance.Alive() is not { } all) return [];
            if (Utils.UpdateValue(ref _unseenMessagesBuiltForChangeCount, ChangeCount)) FindUnseen(all);
            return _unseenMessages;
        }
    }

    private static StringValueIntListWrapper? SeenTutorials => PlayerSettingsData.Instance?.SeenTutorials;

    /// <summary>
    /// Needs the build settings to be loaded. Without tutorial messages in them it does not
    /// subscribe, and no state brings up a tutorial.
    /// </summary>
    public static void InitTutorials()
    {
        Instance = BuildSettingsAsset.Instance.Alive()?.tutorialMessages;
        if (Instance != null) GameState.OnStateBecameActive += NewStateBecameActive;
    }

    public static TutorialMessage? GetUnseenMessageForGameState(GameState? state) =>
        state == null ? null : GetNextUnseenMessagesForConditionName(state.StateName);

    public static TutorialMessage? GetNextUnseenMessagesForConditionName(string conditionName)
    {
        // Reading UnseenMessages is what brings the dictionary up to date, so it has to come
        // before the lookup.
        if (UnseenMessages.Count == 0 || !_unseenMessagesForEntryPointName.TryGetValue(conditionName, out var offered))
            return null;
        // The earliest tutorial in the asset's list wins. Requirements and translations are
        // checked at each call and not in the rebuild, because a stored number can change without
        // moving ChangeCount.
        foreach (var (tutorial, needs) in offered)
            if (IsTranslated(tutorial) && Array.TrueForAll(needs, static need => need.IsMet)) return tutorial;
        return null;
    }

    /// <returns>Whether it is shown. It counts as seen from then on.</returns>
    public static bool ShowTutorial(TutorialMessage? tutorial)
    {
        // Without a dialog it leaves before the id is entered, so the tutorial can still be
        // offered later.
        if (tutorial == null || ModalMessageDialog.Instance.Alive() is not { } dialog) return false;
        SeenTutorials?.InsertInOrder(tutorial.id);
        foreach (var message in tutorial.messages) dialog.AddMessage(Compose(message, tutorial.name));
        return true;
    }

    private static void NewStateBecameActive(GameState state)
    {
        // An endless play ends like that for everybody. It needs no comfort.
        if (state == GameStates.Failed && PlayState.Active is { IsEndless: true }) return;
        ShowTutorial(GetUnseenMessageForGameState(state));
    }

    private static void FindUnseen(TutorialMessages all)
    {
        _unseenMessages.Clear();
        _unseenMessagesForEntryPointName.Clear();
        foreach (var tutorial in all.messages)
        {
            // The build condition and the seen list are judged here, once per rebuild. Without
            // player settings every tutorial counts as unseen.
            if (!tutorial.buildCondition.MeetsCondition || SeenTutorials?.Contains(tutorial.id) == true) continue;
            _unseenMessages.Add(tutorial);
            // A tutorial without entry points stays in the unseen list, but no place offers it.
            foreach (var place in tutorial.entryPoints ?? [])
            {
                if (place.name.IsNullOrEmpty()) continue;
                if (!_unseenMessagesForEntryPointName.TryGetValue(place.name, out var offered))
                    _unseenMessagesForEntryPointName.Add(place.name, offered = []);
                // Missing requirements become an empty array, which counts as met.
                offered.Add((tutorial, [.. tutorial.requirements ?? [], .. place.requirements ?? []]));
            }
        }
    }

    /// <summary>
    /// One message without a translation holds back the whole tutorial, so the player doesn't get
    /// half of it.
    /// </summary>
    private static bool IsTranslated(TutorialMessage tutorial) =>
        tutorial.messages.TrueForAll(static message => message.message?.Translation.IsNotNullOrEmpty() == true);

    private static ModalMessageDialog.ModalMessage Compose(TutorialMessage.Message from, string tutorialName)
    {
        var message = new ModalMessageDialog.ModalMessage
        {
            message = GetText(from.message),
            highlightTransform = from.highlightTransform,
            dialogTransform = from.dialogTransform,
            characterSide = from.characterSide,
            tutorialName = tutorialName,
        };
        // A button gets its text and callback only if its reference has a key; otherwise both keep
        // the dialog's own defaults.
        if (from.confirm?.Key.IsNotNullOrEmpty() == true)
            (message.affirmativeText, message.affirmativeCallback) = (from.confirm, ModalMessageDialog.EmptyCallback);
        if (from.cancel?.Key.IsNotNullOrEmpty() == true)
            (message.cancelText, message.cancelCallback) = (from.cancel, ModalMessageDialog.EmptyCallback);
        return message;
    }

    /// <summary>Some texts are others for a headset, which has no keys to speak of.</summary>
    private static string GetText(TranslationReference? text)
    {
        // The headset text is looked up under the same key with _XRAlt added; if that has no
        // translation, the usual text is used.
        if (XRSystem.Connected && new TranslationReference(text?.Key + "_XRAlt").Translation is { Length: > 0 } other)
            return other;
        return text?.TranslationOrKey ?? "";
    }
}
