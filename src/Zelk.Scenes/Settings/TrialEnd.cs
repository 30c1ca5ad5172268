using Zelk.Input;
using Zelk.Services;

namespace Zelk.Scenes;

/// <summary>
/// Whoever tries the track with a mouse has no pointer, and keys play. Meanwhile one line tells what ends it, in place of
/// buttons that nobody can press.
/// </summary>
internal sealed class TrialEnd : Behaviour
{
    private const float FadeSpeed = 8f;

    /// <summary>On a keyboard the key that goes back is the better known one.</summary>
    private static readonly (GameControllerType, ZelkCommands)[] AtDesk =
        [(GameControllerType.Keyboard, ZelkCommands.Cancel), (GameControllerType.Mouse, ZelkCommands.Pause)];

    public CanvasGroup? buttons, line;
    public TranslatedText? text;

    private readonly List<string> _names = [];
    [NotStored] private IGameController? _lastUsed;

    protected override void OnEnable() => Show(1f);

    protected override void OnUpdate() => Show(FadeSpeed * Clock.UnscaledDelta);

    private void Show(float step)
    {
        // A finger ends it with the same button that began it.
        var isHeld = ZuCustomiseMenu.Instance is { PreviewHasUserControl: true, CurrentPracticeMode: ZuCustomiseMenu.PracticeModeState.Regular };
        buttons!.Alpha = MathUtils.MoveTowards(buttons.Alpha, isHeld ? 0f : 1f, step);
        line!.Alpha = MathUtils.MoveTowards(line.Alpha, isHeld ? 1f : 0f, step);
        if (!isHeld) _lastUsed = null;
        else if (Utils.SetIfDifferent(ref _lastUsed, InputMapping.LastControllerInput)) NameKeys();
    }

    /// <summary>Keyboard and mouse lie side by side; whoever holds something else has no hand for them.</summary>
    private void NameKeys()
    {
        _names.Clear();
        var isAtDesk = _lastUsed?.GetControllerType() is null or GameControllerType.Keyboard or GameControllerType.Mouse;
        if (!isAtDesk) AddKey(_lastUsed!, ZelkCommands.Pause);
        // Not every device can pause.
        if (_names.Count == 0) NameDesk();
        text.SetStringParam(string.Join(" / ", _names));
    }

    private void NameDesk()
    {
        foreach (var (type, command) in AtDesk)
            foreach (var controller in PlayerServiceManager.Instance!.GetAllGameControllers())
                if (controller.GetControllerType() == type) AddKey(controller, command);
    }

    private void AddKey(IGameController controller, ZelkCommands command)
    {
        IKey? best = null;
        foreach (var key in new BasicListEnumerator<IKey>(controller.GetKeyHandles(InputMapping.ActionSets.Menu, command)))
            if (best == null || key.GetDisplayPriority() < best.GetDisplayPriority()) best = key;
        if (best?.GetName().Trim() is { Length: > 0 } name) _names.AddUnique(name);
    }
}
