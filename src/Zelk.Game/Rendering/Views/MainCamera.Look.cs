namespace Zelk.Rendering;

/// <summary>How the finished picture is treated: as much glow as the player wants, and red edges when health is low.</summary>
public sealed partial class MainCamera
{
    /// <summary>The glow at 100 percent; a new player starts with 40.</summary>
    private const float FullBloom = 1.5f;
    private const int UsualBloomScale = 40;

    /// <summary>The edges turn red within an eighth of a second.</summary>
    private const float HurtSpeed = 8f;

    protected override void OnUpdate()
    {
        var bloom = GraphicsSettingsDataStore.Instance?.BloomScale.GetValue(UsualBloomScale) ?? UsualBloomScale;
        RenderSettings.BloomIntensity = FullBloom;
        RenderSettings.BloomOffWeight = 1f - (bloom / 100f).Clamp01();
    }

    protected override void OnLateUpdate() =>
        // Where several play, nobody would know who is meant.
        RenderSettings.HurtWeight = GameStates.PlayingTrack.IsActive() && PlayState.Active is { IsLocalMultiplayer: false } play
            ? (play.lowHealthTimer * HurtSpeed).Clamp01() : 0f;
}
