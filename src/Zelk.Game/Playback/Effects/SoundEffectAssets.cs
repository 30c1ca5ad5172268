namespace GameSystems.TrackPlayback;

/// <summary>The sounds of the game and the mixer through which they go.</summary>
public sealed partial class SoundEffectAssets : GameSettingsFromTemplate
{
    static SoundEffectAssets() => StaticState.OnReset(static () => Instance = null);

    public static SoundEffectAssets? Instance { get; private set; }

    public sealed class SoundEffectAssetsSystem : GameSystem<SoundEffectAssets>
    {
        public override void InitSettings(SoundEffectAssets? gameSettings) => Instance = gameSettings;
    }
}
