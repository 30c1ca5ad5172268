namespace Zelk.Progression;

/// <summary>
/// Keeps what players can wear: wheels, track skins, edges, notes, palettes, and the figure in the menus. For each
/// player and slot it remembers what is equipped, with the rest of the player's data.
/// </summary>
public sealed partial class ItemSystem : GameSystemSingleton<ItemSystem, ItemSystemSettings>
{
    /// <summary>After the start menus have other things to do for a while.</summary>
    private const int FramesBeforeChecks = 30;

    private readonly AssetScopeGroup _wheelAssets = new();
    private readonly List<IConfigSet> _configSets;
    private readonly List<IPermanentHandle> _loadingListHandles = [];

    static ItemSystem() => StaticState.OnReset(static () => (OnItemEquipped, ReloadEquippedChangeCount) = (null, 0));

    public ItemSystem() => _configSets =
    [
        Wheels, TrackSkins, MenuAssistants, MenuAssistantAttachments, NoteSkins, TrackEdges, TrackEdgeMaterials,
        Palettes,
    ];

    /// <summary>With the profile, the item, if there is such, and the slot.</summary>
    public static event Action<int, IdentifiableConfigBase?, string?>? OnItemEquipped;

    /// <summary>Moves when all that is equipped has to be read anew.</summary>
    public static int ReloadEquippedChangeCount { get; private set; }

    public Configs<WheelVisualConfig> Wheels { get; } = new(nameof(PlayerProfileStore.EquippedWheel));

    public Configs<TrackSkinConfig> TrackSkins { get; } = new(nameof(PlayerProfileStore.EquippedTrackSkin));

    public PaletteConfigs Palettes { get; } = new();

    public Configs<MenuAssistantConfig> MenuAssistants { get; } = new(nameof(PlayerProfileStore.EquippedMenuAssistant));

    public Configs<MenuAssistantAttachmentConfig> MenuAssistantAttachments { get; } =
        new(nameof(PlayerProfileStore.EquippedMenuAssistantAttachment));

    public NoteSkinConfigs NoteSkins { get; } = new();

    public Configs<TrackEdgeConfig> TrackEdges { get; } = new(nameof(PlayerProfileStore.EquippedTrackEdge));

    public Configs<TrackEdgeMaterialConfig> TrackEdgeMaterials { get; } = new(nameof(PlayerProfileStore.EquippedTrackEdgeMaterial));

    public override bool IsInitialized => base.IsInitialized && AreItemsLoaded;

    public bool AreItemsLoaded => _wheelAssets.AreAllLoaded && _loadingListHandles.Count == 0;

    public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

    public override void UpdateInitialising()
    {
        ReadLists();
        Settings?.unlockProgressionConfig.Alive()?.UpdateUnlockChanges();
        UnlockListsUtility.UpdateListsIfNeeded();
    }

    /// <summary>What was won in a play is told after it.</summary>
    public override void UpdateInitialised()
    {
        if (GameStates.PlayingTrack.IsActive()) return;
        if (GameStateManager.FramesSinceActivated > FramesBeforeChecks)
            PlayerProfileStore.HandleUnprocessedProfiles(static profile => Instance!.ResetInvalidEquips(profile));
        UpdateInitialising();
    }

    /// <summary>Whoever wears what there is no longer, or what is locked, gets the default.</summary>
    public void ResetInvalidEquips(int profile)
    {
        foreach (var set in _configSets) set.ResetInvalidEquips(profile);
    }

    protected override void InitSettings_Internal()
    {
        if (Settings is not { } settings) return;
        _ = PlayerProfileStore.ActiveMenuProfile;
        foreach (var palettes in settings.additionalPaletteLists)
            if (palettes is not null && palettes.HasAsset()) _loadingListHandles.Add(palettes.GetTypedHandle());
        _loadingListHandles.AddRange([
            settings.baseWheels.GetTypedHandle(), settings.baseTrackSkins.GetTypedHandle(),
            settings.basePalettes.GetTypedHandle()]);
        _wheelAssets.ChangeReferences<AssetReference>(
            [settings.wheelVisualsTemplate, settings.wheelWedgeTemplate, settings.trackSkinTemplate]);

        Wheels.AddConfigs([settings.emptyWheel], dontMakeDefault: true);
        MenuAssistants.AddConfigs(settings.defaultAsssitantConfigs);
        MenuAssistantAttachments.AddConfigs(settings.defaultAsssitantAttachmentConfigs);
        NoteSkins.AddConfigs(settings.defaultNoteSkinConfigs);
        TrackEdges.AddConfigs(settings.defaultTrackEdgeConfigs);
        TrackEdgeMaterials.AddConfigs(settings.defaultTrackEdgeMaterialConfigs);
        PlayerServiceManager.OnSaveDataCacheCleared += HandleSaveDataCacheCleared;
    }

    protected override void Shutdown_Internal()
    {
        Wheels.Shutdown();
        TrackSkins.Shutdown();
        Palettes.Shutdown();
        _wheelAssets.ChangeReferences();
        PlayerServiceManager.OnSaveDataCacheCleared -= HandleSaveDataCacheCleared;
    }

    /// <summary>
    /// From the last to the first, so that read ones can go. The first item of a kind becomes its default.
    /// </summary>
    private void ReadLists()
    {
        for (var i = _loadingListHandles.Count - 1; i >= 0; i--)
        {
            var handle = _loadingListHandles[i];
            if (!handle.IsLoaded && !handle.HasError) continue;
            _loadingListHandles.RemoveAt(i);
            if (handle.HasError) continue;
            if (handle.Asset is PaletteConfigList palettes) Palettes.AddConfigs(palettes.items);
            if (handle.Asset is WheelList wheels) Wheels.AddConfigs(wheels.items);
            if (handle.Asset is TrackSkinList skins) TrackSkins.AddConfigs(skins.items);
        }
    }

    private void HandleSaveDataCacheCleared()
    {
        foreach (var set in _configSets) set.HandleSaveDataCacheCleared();
        ReloadEquippedChangeCount++;
    }
}
