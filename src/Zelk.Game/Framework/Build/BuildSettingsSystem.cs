namespace Zelk.Framework;

public sealed class BuildSettingsSystem : GameSystem<BuildSettingsAsset>
{
    public override bool BlockSubsequentSystemsFromInitialising => !IsInitialized;

    // Nothing works without them, so the game does not go on as if it could.
    public override bool IsInitialized => BuildSettingsAsset.Instance.IsAlive();

    public override string WaitsFor => HasAppliedSettings ? "the build settings, which are missing" : base.WaitsFor;

    public override void InitSettings(BuildSettingsAsset? gameSettings)
    {
        if (gameSettings == null) ContentStore.Report("The build settings are missing. The game cannot start without them.");
        else BuildSettingsAsset.SetInstance(gameSettings);
    }

    public override void Shutdown() => BuildSettingsAsset.Shutdown();
}
