namespace Zelk.Rendering;

/// <summary>How the finished picture is treated: as much glow as the player wants, and red edges when health is low.</summary>
public sealed partial class MainCamera
{
    /// <summary>The glow at 100 percent.</summary>
    private const float FullBloom = 1.5f;

    /// <summary>The edges turn red within an eighth of a second.</summary>
    private const float HurtSpeed = 8f;

    protected override void OnUpdate()
    {
        RenderSettings.BloomIntensity = FullBloom;
        RenderSettings.BloomOffWeight = 1f - (GraphicsSettingsDataStore.Instance?.BloomScale).GetPercentValue().Clamp01();
    }

    protected override void OnLateUpdate() =>
        // Where several play, nobody would know who is meant.
        RenderSettings.HurtWeight = GameStates.PlayingTrack.IsActive() && PlayState.Active is { IsLocalMultiplayer: false } play
            ? (play.lowHealthTimer * HurtSpeed).Clamp01() : 0f;
}
