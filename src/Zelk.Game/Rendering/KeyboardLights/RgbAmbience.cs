namespace Zelk.Rendering;

/// <summary>Keeps the lights around the player in one colour.</summary>
public sealed class RgbAmbience : Behaviour
{
    private static readonly Color Blue = new(0f, 0f, 1f);

    protected override void OnUpdate() => PlayerServiceManager.Instance?.SetAmbientLighting(Blue);
}
