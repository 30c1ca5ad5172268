namespace Zelk.Framework;

/// <summary>Settings of which there is a second copy for play with a headset.</summary>
public abstract class XROverridablePlayerSettings<T> : DataStore where T : XROverridablePlayerSettings<T>, new()
{
    private static T? _mainInstance, _xrInstance;

    private bool _isXR;

    static XROverridablePlayerSettings() => StaticState.OnReset(static () => _mainInstance = _xrInstance = null);

    protected XROverridablePlayerSettings() => _mainInstance ??= (T)this;

    /// <summary>The copy for the window, whatever else is worn.</summary>
    public static T? OfWindow => _mainInstance;

    /// <summary>The copy to use now.</summary>
    public static T? Instance =>
        _mainInstance == null || !XRSystem.Connected ? _mainInstance : _xrInstance ??= CreateForXR();

    public override string KeyPrefix => _isXR ? XRPlayerSettingsData.Prefix : "";

    protected override object GetDefault(DefaultAttribute mark) => _isXR ? mark.WithHeadset : mark.Value;

    private static T CreateForXR()
    {
        var store = new T { _isXR = true };
        PlayerServiceManager.Instance?.RegisterDataStoreDefaults(store);
        PlayerServiceManager.Instance?.InitDataStore(store);
        return store;
    }
}
