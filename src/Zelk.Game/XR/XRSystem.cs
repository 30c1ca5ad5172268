namespace Zelk.XR;

/// <summary>Play in a headset. No such system runs here, so there is never an instance.</summary>
public sealed class XRSystem
{
    private static bool _connected;

    static XRSystem() => StaticState.OnReset(static () =>
    {
        _connected = false;
        OnConnectionChanged = null;
        ActiveXRPlayerRig = null;
        ActiveXROrigin = null;
    });

    private XRSystem()
    {
    }

    public static event Action? OnConnectionChanged;

    public static XRSystem? Instance => null;

    public static XRSystemSettings? Settings => null;

    /// <summary>The player wears a headset. Only tests say so.</summary>
    public static bool Connected
    {
        get => _connected;
        set
        {
            if (Utils.UpdateValue(ref _connected, value))
                OnConnectionChanged?.Invoke();
        }
    }

    /// <summary>None without a headset, like the origin of its room.</summary>
    public static XRPlayerRig? ActiveXRPlayerRig { get => Connected ? field.Alive() : null; set; }

    public static Transform? ActiveXROrigin { get => Connected ? field.Alive() : null; set; }

    public bool IsConnected => Connected;
}
