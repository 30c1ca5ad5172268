namespace ZuMenuPlay;

/// <summary>
/// A test of what kind of build runs on what kind of device. Content uses it to show, hide and choose things.
/// </summary>
public partial struct BuildCondition
{
    /// <summary>
    /// What this build is. The menus, charts and texts were made for these flags; where it matters that no phone is
    /// meant, <see cref="ZelkGame.IsMobile"/> says so.
    /// </summary>
    public const BuildFlags ConstantCurrentBuildFlags = (BuildFlags)9503236;

    /// <summary>Refuses by rules of its own.</summary>
    public ICustomConditionCheck? CustomCondition;

    /// <summary>One of these must be there, or each with <see cref="BuildFlags.EnsureAllRequirementsMet"/>.</summary>
    public BuildFlags required;
    public BuildFlags disableIfPresent;

    static BuildCondition() => StaticState.OnReset(static () =>
    {
        CurrentBuildFlags = ConstantCurrentBuildFlags;
        OnBuildFlagsChanged = null;
    });

    public static event Action? OnBuildFlagsChanged;

    public static BuildFlags CurrentBuildFlags { get; private set; } = ConstantCurrentBuildFlags;

    public readonly bool MeetsCondition => DoesMeetConditionForFlags(CurrentBuildFlags);

    /// <summary>The answer may change while the game runs.</summary>
    public readonly bool HasDynamicFlags =>
        (disableIfPresent & BuildFlags.NonConstants) != 0 ||
        (required != BuildFlags.All && (required & BuildFlags.NonConstants) != 0);

    public readonly bool DoesMeetConditionForFlags(BuildFlags flags)
    {
        if (CustomCondition != null && !CustomCondition.MeetsCondition(flags)) return false;
        if (required == 0 && disableIfPresent == 0) return true;
        return FlagsMatch(flags, required) && !FlagsMatch(flags, disableIfPresent);
    }

    public static bool FlagsMatch(BuildFlags flags, BuildFlags required)
    {
        var wanted = required & ~BuildFlags.EnsureAllRequirementsMet;
        if (wanted == (BuildFlags.All & ~BuildFlags.EnsureAllRequirementsMet)) return true;
        return (required & BuildFlags.EnsureAllRequirementsMet) != 0
            ? (flags & wanted) == wanted : (flags & wanted) != 0;
    }

    /// <summary>Looks at the screen, the player's wish and the headset again. Every frame.</summary>
    public static void CheckNewBuildFlags()
    {
        var isPortrait = Window.Width < Window.Height;
        var isScaled = isPortrait || WantsScaledUI;
        var flags = ConstantCurrentBuildFlags;
        if (XRSystem.Instance is { IsAvailable: true }) flags |= BuildFlags.IsVRAvailable;
        if (XRSystem.Connected)
        {
            flags |= BuildFlags.IsVRConnected;
            isPortrait = isScaled = false;
        }
        if (isPortrait) flags |= BuildFlags.IsPortraitAspect;
        if (isScaled || ZelkGame.IsMobile) flags |= BuildFlags.IsUIScaled;
        if (flags == CurrentBuildFlags) return;
        CurrentBuildFlags = flags;
        OnBuildFlagsChanged?.Invoke();
    }

    private static bool WantsScaledUI => PlayerSettingsProfileStore.Instance?.ScaleUI.GetBoolValue() ?? false;
}
