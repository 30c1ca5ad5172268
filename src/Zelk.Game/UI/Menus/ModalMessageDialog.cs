namespace Zelk.UI;

/// <summary>The one box for messages and questions. It shows what is queued, one after the other.</summary>
public partial class ModalMessageDialog : ZelkMenu, IOverrideMenu
{
    public static readonly Action EmptyCallback = static () => { };

    private readonly List<ModalMessage> queuedMessages = [];
    private ModalMessage? currentMessage;

    static ModalMessageDialog() => StaticState.OnReset(static () => Instance = null);

    public enum CharacterSide
    {
        None,
        Left,
        Right,
    }

    public static ModalMessageDialog? Instance { get; private set; }

    public ModalMessage? CurrentMessage => currentMessage;

    /// <summary>There is a message, shown or queued.</summary>
    public bool IsActive => currentMessage != null || queuedMessages.Count > 0;

    /// <summary>The first one stays.</summary>
    public static void AssignInstance(ModalMessageDialog dialog) => Instance = Instance.Alive() ?? dialog;

    public void AddMessage(ModalMessage message)
    {
        if (XRSystem.Connected) message.characterSide = CharacterSide.None;
        queuedMessages.Add(message);
    }

    public bool IsMessageQueued(string text) => queuedMessages.Exists(queued => queued.message == text);

    public bool IsMessageObjectQueuedOrCurrent(ModalMessage message) =>
        currentMessage == message || queuedMessages.Contains(message);
}
