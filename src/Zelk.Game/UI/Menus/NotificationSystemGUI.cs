/*
 * Shows short notices and reuses their objects. AddMessage logs the text and passes it to Add,
 * which renews a notice already on show or puts a new one into _queuedMessages. ShowQueued moves
 * waiting notices to _activeMessages once the scenes are loaded and there is room. OnUpdate then
 * ages and places them, and Retire moves expired ones to _inactiveMessages, from which TakeMessage
 * draws before it makes a copy.
 */
namespace Zelk.UI;

/// <summary>
/// Short notices that go by themselves. They rise from the lower edge, the newest below the others.
/// </summary>
public sealed class NotificationSystemGUI : Behaviour
{
    private const float Friction = 0.75f;

    private static NotificationSystemGUI? s_instance;

    /// <summary>Copied for each notice.</summary>
    public SceneObject? templateNotification;

    /// <summary>Over a notice's life, from 0 to 1.</summary>
    public Curve fadeCurve = Curve.Linear(0f, 0f, 1f, 1f);

    /// <summary>More wait until others have gone.</summary>
    [NotStored] public int mostAtOnce = int.MaxValue;

    /// <summary>
    /// A notice is in at most one of these at a time. Active ones are in order of arrival, the
    /// newest last.
    /// </summary>
    private readonly List<NotificationMessage> _activeMessages = [], _queuedMessages = [], _inactiveMessages = [];

    static NotificationSystemGUI() => StaticState.OnReset(static () => s_instance = null);

    /// <summary>None without a template for it.</summary>
    public static NotificationSystemGUI? Instance
    {
        get
        {
            if (s_instance.IsAlive()) return s_instance;
            if (BuildSettingsAsset.Instance.Alive()?.notificationCanvasTemplate.Alive() is not { } template) return null;
            var canvas = SceneObject.Instantiate(template);
            canvas.HideFlags = HideFlags.DontSave;
            return s_instance = canvas.FindInDescendants<NotificationSystemGUI>(inactiveToo: true);
        }
    }

    public IReadOnlyList<NotificationMessage> ActiveMessages => _activeMessages;

    /// <param name="timeAlive">In seconds.</param>
    /// <param name="forceExtraMessageIfDuplicate">Otherwise the same text only stays longer.</param>
    public static void AddMessage(string message, float timeAlive, bool forceExtraMessageIfDuplicate)
    {
        Log.Info(message);
        // Without an instance the text is just logged.
        Instance?.Add(message, timeAlive, forceExtraMessageIfDuplicate);
    }

    protected override void OnCreated() => templateNotification.SetActiveIfNeeded(false);

    protected override void OnUpdate()
    {
        if (GameStateManager.AllScenesLoadedAndActivated) ShowQueued();
        // The loop adds a height before it places, so the newest stands at 0. With a height of 40,
        // three notices stand at 0, 40 and 80.
        var y = -Height;
        for (var i = _activeMessages.Count - 1; i >= 0; i--)
        {
            y += Height;
            Update(_activeMessages[i], y);
        }
        // Removal moves the next notice into slot i, so the index advances just when nothing was
        // removed.
        for (var i = 0; i < _activeMessages.Count;)
            if (_activeMessages[i].remainingLifeSpan < 0f) Retire(i);
            else i++;
    }

    protected override void OnApplicationQuit() => DestroyNow(SceneObject);

    private float Height => templateNotification.Alive()?.RectTransform?.Rect.height ?? 0f;

    private void Add(string message, float timeAlive, bool isExtra)
    {
        if (!isExtra && Renew(message, timeAlive)) return;
        if (TakeMessage() is not { } notice) return;
        notice.startLifeSpan = notice.remainingLifeSpan = timeAlive;
        if (notice.notificationText.IsAlive()) notice.notificationText.Text = message;
        // Starts one height below its place at 0, also when a reused notice was left higher up.
        if (notice.backingMessageTransform is { } rect) rect.AnchoredPosition = rect.AnchoredPosition with { Y = -Height };
        _queuedMessages.Add(notice);
        if (GameStateManager.AllScenesLoadedAndActivated) ShowQueued();
    }

    private bool Renew(string message, float timeAlive)
    {
        var isThere = false;
        foreach (var notice in _activeMessages)
        {
            if (notice.notificationText.Alive()?.Text != message) continue;
            // startLifeSpan stays. Renewed with the same time, the age is 0 again and both curves
            // start over.
            notice.remainingLifeSpan = timeAlive;
            isThere = true;
        }
        return isThere;
    }

    private NotificationMessage? TakeMessage()
    {
        if (_inactiveMessages.Count == 0)
            return templateNotification.IsAlive() ? SceneObject.Instantiate(templateNotification, Transform).Get<NotificationMessage>() : null;
        var pooled = _inactiveMessages[0];
        _inactiveMessages.RemoveAt(0);
        return pooled;
    }

    private void ShowQueued()
    {
        while (_queuedMessages.Count > 0 && _activeMessages.Count < mostAtOnce)
        {
            var notice = _queuedMessages[0];
            _queuedMessages.RemoveAt(0);
            _activeMessages.Add(notice);
            // Copies of the switched-off template start switched off.
            notice.SceneObject.SetActive(true);
        }
    }

    private void Update(NotificationMessage notice, float y)
    {
        if (notice.backingMessageTransform is { } rect)
        {
            var rest = MathUtils.GetChangeAmountFromFriction(Friction, Clock.UnscaledDelta).Clamp01();
            // Here rest is the share of the distance that remains: from -40 toward 0, a rest of
            // 0.5 gives -20. Unscaled time keeps this going while the game is paused.
            rect.AnchoredPosition = rect.AnchoredPosition with { Y = y + (rect.AnchoredPosition.Y - y) * rest };
        }
        notice.remainingLifeSpan -= Clock.UnscaledDelta;
        var age = notice.startLifeSpan - notice.remainingLifeSpan;
        // Clamped to 0..1, so the curve covers the first second and then holds its end value.
        // Without a curve the tint is white.
        var flash = GlobalReferences.Instance?.messageImpulseCurve?.Evaluate(age.Clamp01()) ?? 0f;
        // A flash of 0 gives white, 1 gives yellow: green 0.92, blue 0.02.
        if (notice.backingImage.IsAlive()) notice.backingImage.CanvasRenderer.Color = new Color(1f, 1f - 0.07843137f * flash, 1f - 0.9843137f * flash);
        // The lower limit avoids dividing by zero for a notice with no life span.
        if (notice.canvasGroup.IsAlive()) notice.canvasGroup.Alpha = fadeCurve.Evaluate(age / MathF.Max(notice.startLifeSpan, 0.001f));
    }

    private void Retire(int index)
    {
        var notice = _activeMessages[index];
        _activeMessages.RemoveAt(index);
        notice.SceneObject.SetActive(false);
        _inactiveMessages.Add(notice);
    }
}
