namespace Zelk.UI;

/// <summary>Shows the key that uses the control, on the device that the player holds.</summary>
public partial class ZuNavigable
{
    private const float FadeSpeed = 8f;

    private static readonly List<IGameController> _currentActiveDefaultMenuControllers = [];
    private static int _lastUpdatedControllersOnFrame;

    /// <summary>Is seen while a key uses the control.</summary>
    public CommandHint? glyph;

    [NotStored] private float _glyphInAmount;

    /// <summary>Those whose keys menus show. In a headset the player has a device in each hand.</summary>
    public static IReadOnlyList<IGameController> CurrentActiveDefaultMenuControllers
    {
        get
        {
            if (!Utils.UpdateValue(ref _lastUpdatedControllersOnFrame, Clock.Frame)) return _currentActiveDefaultMenuControllers;
            _currentActiveDefaultMenuControllers.Clear();
            var last = InputMapping.LastControllerInput;
            if (last is IXRGameController && XRPlayerRig.Instance is { } rig)
                for (var i = rig.hands.Length - 1; i >= 0; i--)
                    if (XRPlayerRig.GetHandController(rig.hands[i]) is { } hand) _currentActiveDefaultMenuControllers.Add(hand);
            if (last != null && _currentActiveDefaultMenuControllers.Count == 0) _currentActiveDefaultMenuControllers.Add(last);
            return _currentActiveDefaultMenuControllers;
        }
    }

    private static void ForgetControllers()
    {
        _currentActiveDefaultMenuControllers.Clear();
        _lastUpdatedControllersOnFrame = 0;
    }

    private void UpdateGlyph(bool instant)
    {
        if (!glyph.IsAlive()) return;
        // Without a command it fades away with the last one.
        if (triggerWithInput != ZelkCommands.None) glyph.command = triggerWithInput;
        glyph.Controllers = localPlayerOverride < 1 ? null : ActiveControllers;
        var amount = _glyphInAmount.MoveUnilateralTowards(triggerWithInput != ZelkCommands.None, instant ? 1f : FadeSpeed * Clock.UnscaledDelta);
        if (Utils.UpdateValue(ref _glyphInAmount, amount) || instant) glyph.SceneObject.GetOrAdd<CanvasGroup>().Alpha = amount;
    }
}
