/*
 * Drives the loading from the frame updates. AttemptDataLoad waits for the data service, then
 * tries data, volume and colours, each with a flag that stays set until its step succeeds. Once
 * the data is in, every initialised frame also brings graphics and window up to date. A cleared
 * save cache sets the flags for volume and colours again. The static fields are put back through
 * StaticState.OnReset.
 */
namespace Zelk.Framework;

/// <summary>
/// Puts into effect what the player has set: once the stored values can be read, and again when they change.
/// </summary>
public sealed partial class SaveDataLoader : GameSystemSingletonNoSetting<SaveDataLoader>
{
    private readonly WindowSettings _windowSettings = new();
    /// <summary>
    /// True means still to be done. The three are separate, so a step whose system is not ready
    /// does not hold up the others.
    /// </summary>
    private bool _tryAndLoadData = true, _tryAndLoadVolume = true, _tryAndLoadColors = true;

    static SaveDataLoader() => StaticState.OnReset(static () =>
    {
        CurrentRenderScale = 1f;
        PreviousBuildNumberWas = 0;
        _currentGraphicsSettings = null;
    });

    /// <summary>The build that ran on this device before this one; 0 for none.</summary>
    public static int PreviousBuildNumberWas { get; private set; }

    /// <summary>The mixer is as loud as the player wants it, so that something may sound.</summary>
    public bool HasLoadedVolume => !_tryAndLoadVolume;

    public override void UpdateInitialising() => AttemptDataLoad();

    public override void UpdateInitialised()
    {
        AttemptDataLoad();
        // Until the first load has succeeded, the start arguments may not have been written into
        // the settings yet.
        if (_tryAndLoadData) return;
        ApplyGraphicsLevel(force: false);
        _windowSettings.Update();
    }

    /// <summary>Gives the window a size, a rate and a mode, now and at the next start.</summary>
    public void SetResolution(Resolution resolution, WindowMode mode) => _windowSettings.Set(resolution, mode);

    protected override void Init_Internal()
    {
        XRSystem.OnConnectionChanged += ApplyGraphicsLevelAgain;
        PlayerServiceManager.OnSaveDataCacheCleared += HandleSaveDataCacheCleared;
    }

    protected override void Shutdown_Internal()
    {
        XRSystem.OnConnectionChanged -= ApplyGraphicsLevelAgain;
        PlayerServiceManager.OnSaveDataCacheCleared -= HandleSaveDataCacheCleared;
    }

    private void HandleSaveDataCacheCleared()
    {
        // The flag for the data stays as it is, so that the start arguments and the build number
        // are not processed a second time.
        _tryAndLoadVolume = _tryAndLoadColors = true;
        UpdateScratchCyclingEnabled();
    }

    private void AttemptDataLoad()
    {
        if (PlayerServiceManager.Instance is not { DataServiceInitialized: true }) return;
        if (_tryAndLoadData) _tryAndLoadData = !TryAndLoadData();
        // TryLoadVolume sets the levels but succeeds only if the mixer had them already, so a
        // changed volume is confirmed by a later call.
        if (_tryAndLoadVolume) _tryAndLoadVolume = !TryLoadVolume();
        if (_tryAndLoadColors) _tryAndLoadColors = !TryAndLoadColors();
        // Has no flag and runs on each call, so the songs follow a moved slider by the next frame.
        SetMusicVolumes();
    }

    private static bool TryAndLoadColors()
    {
        if (ColorSystem.Instance is not { IsInitialized: true }) return false;
        // The highest number among the profiles wins, but at least 1: profiles with 0 and 3 load
        // up to 3, unless ColorSystem allows fewer.
        var last = 1;
        foreach (var profile in PlayerProfileStore.Profiles)
            last = Math.Max(last, profile?.EnableColorOverrides.GetValue() ?? 0);
        ColorValueWrapper.LoadColors(Math.Min(last, ColorSystem.MostColorProfiles - 1));
        return true;
    }

    private bool TryAndLoadData()
    {
        if (!GlobalReferences.HasInstance || !BuildSettingsAsset.Instance.IsAlive() || Qualities == null) return false;
        // Comes first, so that graphics and window already start with what the arguments asked
        // for.
        ProcessCommandLineArguments(App.Arguments);
        ApplyGraphicsLevel(force: true);
        _windowSettings.Update();
        RememberBuild();
        return true;
    }

    private void ApplyGraphicsLevelAgain(bool isInHeadset)
    {
        // Before the first load there is nothing to repeat; TryAndLoadData will apply the level
        // itself.
        if (!_tryAndLoadData) ApplyGraphicsLevel(force: true);
    }

    private static void RememberBuild()
    {
        if (!int.TryParse(ZelkBuildInfo.BuildNumber, out var build) ||
            PlayerServiceManagerData.Instance is not { } known) return;
        // Has to be read before the next line overwrites it with the running build.
        PreviousBuildNumberWas = known.LastBuildExecutedOnThisInstall.GetValue();
        known.LastBuildExecutedOnThisInstall.SetValue(build);
        known.HighestBuildExecutedOnThisInstall.SetMaxValue(build);
        // 0 stands for none yet, so the first build is written once and then stays.
        if (known.FirstBuildExecutedOnThisInstall.GetValue() == 0)
            known.FirstBuildExecutedOnThisInstall.SetValue(build);
        known.HighestBuildExecutedByThisUser.SetValue(build);
    }
}
