namespace Zelk.Scenes;

/// <summary>Lights up the player's level when it rises.</summary>
public sealed class LevelUpLight : Behaviour
{
    private const float Seconds = 1.1f, Growth = 0.45f, Glow = 2.4f;

    public SlantedRectangle? light;
    public RectTransform? number;

    [NotStored] private int _level;
    [NotStored] private float _left;

    protected override void OnUpdate()
    {
        // Set for as long as an award is counted in.
        var level = UnlockProgressionDisplay.DisplayState.displayMinimumLevel ?? 0;
        if (level > _level) _left = 1f;
        _level = level;
        if (_left <= 0f) return;
        _left = MathF.Max(_left - Clock.UnscaledDelta / Seconds, 0f);
        if (light.IsAlive()) light.Color = new Color(Glow, Glow, Glow, _left);
        if (number.IsAlive()) number.LocalScale = new Vector3(1f + Growth * _left * _left);
    }
}
