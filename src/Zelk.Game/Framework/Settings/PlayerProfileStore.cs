namespace Zelk.Framework;

/// <summary>How notes, wheel and track look to one player.</summary>
public sealed class PlayerProfileStore : PlayerProfileDataStoreBase<PlayerProfileStore>
{
    public IPlayerStringValue? ProfileName;

    // By the keys of the items.
    public IPlayerStringValue? EquippedWheel, EquippedTrackSkin, EquippedMenuAssistant, EquippedMenuAssistantAttachment;
    public IPlayerStringValue? EquippedNoteSkin, EquippedTrackEdge, EquippedTrackEdgeMaterial;

    public IPlayerValue? WheelVisualAlt, WedgeVisualAlt;
    public IPlayerStringValue? WheelMaterialAlt;
    [Default(85)] public IPlayerValue? TrackOpacity;
    public IPlayerValue? TrackSkinHueCycleStyle;
    [Default(50)] public IPlayerValue? TrackSkinSaturation, TrackSkinOpacity;
    [Default(80)] public IPlayerValue? TrackSkinNoteShadow;

    /// <summary>0 for the game's own note colours, else the number of a stored set.</summary>
    public IPlayerValue? EnableColorOverrides;

    private static (int Index, int EquipGeneration) _currentMenuProfile;

    static PlayerProfileStore() => StaticState.OnReset(static () =>
    {
        OnMenuProfileChanged = null;
        _currentMenuProfile = default;
    });

    /// <summary>Another profile drives the menus, or it wears something else.</summary>
    public static event Action<int>? OnMenuProfileChanged;

    public static int MainPlayerProfileIndex => 0;

    public static int ActiveMenuProfileIndex =>
        LocalMultiplayerSystem.Instance?.ActiveMenuPlayer.GetSettingsProfile() ?? 0;

    public static PlayerProfileStore? ActiveMenuProfile => GetProfile(ActiveMenuProfileIndex);

    /// <summary>Chosen apart from each other, not all with the main one. Not kept.</summary>
    public bool SeparateNoteSkins { get; set; }
    public bool SeparatePaletteSkins { get; set; }

    protected override IPlayerStringValue? ProfileNameValue => ProfileName;

    protected override string PrefixFormat => "PP{0}.";

    /// <param name="equipGeneration">Moves when a player puts something on.</param>
    public static void UpdateCurrentMenuProfile(int equipGeneration)
    {
        if (Utils.UpdateValue(ref _currentMenuProfile, (ActiveMenuProfileIndex, equipGeneration)))
            OnMenuProfileChanged?.Invoke(_currentMenuProfile.Index);
        ColorValueWrapper.ReloadColorWrappersIfNeeded();
    }

    public override void RegisterDefaultValues(
        Dictionary<string, int> defaultInts, Dictionary<string, string> defaultStrings)
    {
        base.RegisterDefaultValues(defaultInts, defaultStrings);
        defaultStrings[nameof(ProfileName)] = Index == 0 ? "Default" : $"P{Index}";
    }

    // Each player keeps the profile of his own place.
    public override void OnItemSubmit()
    {
    }
}
