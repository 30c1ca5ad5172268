namespace Zelk.Playback;

public sealed partial class SoundEffectAssets
{
    /// <summary>Brings the sounds in at the start.</summary>
    public sealed class SoundEffectAssetsSystem : GameSystem<SoundEffectAssets>
    {
        public override void InitSettings(SoundEffectAssets? gameSettings) => SetInstance(gameSettings);
    }
}
