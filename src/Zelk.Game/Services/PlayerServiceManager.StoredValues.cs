namespace Zelk.Services;

public sealed partial class PlayerServiceManager
{
    private ISmallDataService? _activeSmallDataService;
    private int? _lastKnownGenerationId;
    private int _disableDiskWritingUntilFrame = -1;

    /// <summary>The stored data is another's now: forget what was derived from it.</summary>
    public static event Action? OnSaveDataCacheCleared;

    /// <summary>Moves whenever the stored data is another.</summary>
    public static int CurrentGenerationId { get; private set; } = 1;

    /// <summary>No file is written while somebody plays: a slow disk must not cost a note.</summary>
    public static bool CanWriteToDisk => Instance != null && Clock.Frame >= Instance._disableDiskWritingUntilFrame;

    /// <summary>The player's numbers and short texts can be read.</summary>
    public bool DataServiceInitialized =>
        GetPreferredServiceProvider<ISmallDataService>()?.DataServiceInitialized ?? false;

    private ISmallDataService ActiveSmallDataService => _activeSmallDataService ??=
        GetProviders<ISmallDataService>() is [var only]
            ? only
            : new MultiValueProvider(GetProviders<ISmallDataService>());

    private IBigDataService? ActiveBigDataService => GetPreferredServiceProvider<IBigDataService>();

    /// <summary>In this frame and the next.</summary>
    public void DisableDiskWriteThisFrame() =>
        _disableDiskWritingUntilFrame = Math.Max(_disableDiskWritingUntilFrame, Clock.Frame + 2);

    public IPlayerValue? GetValue(string? key) => ActiveSmallDataService.GetValue(key);

    /// <summary>A number that stays on this device.</summary>
    public IDeviceValue? GetDeviceSpecificValue(string? key) => ActiveSmallDataService.GetDeviceSpecificValue(key);

    public IPlayerStringValue? GetStringValue(string? key) => ActiveSmallDataService.GetStringValue(key);

    /// <summary>There is such a text and it is not empty. None is made by asking.</summary>
    public bool HasText(string key)
    {
        foreach (var value in ActiveSmallDataService.AllStringValues)
            if (value.Key == key) return value.Value.IsNotNullOrEmpty();
        return false;
    }

    public bool HasPlayerValueForKey(string? key) => ActiveSmallDataService.HasPlayerValueForKey(key);

    public bool HasDeviceValueForKey(string? key) => ActiveSmallDataService.HasDeviceValueForKey(key);

    /// <summary>The device's number before the player's.</summary>
    public IIntValue? GetExistingIntValue(string? key) =>
        HasDeviceValueForKey(key) ? GetDeviceSpecificValue(key) : HasPlayerValueForKey(key) ? GetValue(key) : null;

    public IIntValue? GetExistingIntValueOrCreateAsPlayerValue(string? key) =>
        HasDeviceValueForKey(key) ? GetDeviceSpecificValue(key) : GetValue(key);

    public ILargeStringOrJson? GetLargeStringOrJson(string? key) => ActiveBigDataService?.GetLargeStringOrJson(key);

    public bool HasJsonValueForKey(string? key) => ActiveBigDataService?.HasJsonValueForKey(key) ?? false;

    /// <summary>Those that there are now.</summary>
    public string[] GetJsonKeys() => [.. (ActiveBigDataService?.AllJsonValues ?? []).Select(static text => text.Key).OfType<string>()];

    public ILargeStringOrJson? GetExistingJsonValueOrNull(string? key) =>
        HasJsonValueForKey(key) ? GetLargeStringOrJson(key) : null;

    /// <summary>At once, also while somebody plays.</summary>
    /// <param name="force">Returns when all is on disk.</param>
    public void WriteToDiskIfDirty(bool force)
    {
        foreach (var service in GetProviders<IBaseDataService>()) service.WriteToDiskIfDirty(force);
    }

    /// <summary>Everything that is stored returns to its default.</summary>
    public void ResetData()
    {
        foreach (var service in GetProviders<IBaseDataService>()) service.ResetData();
        ClearCache();
    }

    /// <summary>Other data was read: all who hold stored values find them anew.</summary>
    public void ClearCache()
    {
        CurrentGenerationId++;
        foreach (var store in _dataStores) InitDataStore(store);
    }

    private void TellOfOtherData()
    {
        _lastKnownGenerationId ??= CurrentGenerationId;
        if (_lastKnownGenerationId == CurrentGenerationId) return;
        _lastKnownGenerationId = CurrentGenerationId;
        OnSaveDataCacheCleared?.Invoke();
    }
}
