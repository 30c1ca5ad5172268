namespace Zelk.UI;

/// <summary>A button that makes the songs in the list louder, step by step, and silent after the loudest.</summary>
public sealed class ToggleMusicPreviewButton : Behaviour
{
    private const int Loudest = 100;

    /// <summary>One for each step, the quietest first.</summary>
    public Sprite[] sprites = [];
    public Image? icon;

    private static IIntValue? Volume => PlayerSettingsData.Instance?.MusicPreviewVolume;

    private int SpriteCount => sprites.Length < 3 ? 2 : sprites.Length;

    private float IndexScale => Loudest / (SpriteCount - 1f);

    private int SpriteIndex => (Volume.GetValue() / IndexScale).RoundToInt();

    public void Toggle()
    {
        Volume.SetValue((IndexScale * ((SpriteIndex + 1) % SpriteCount)).RoundToInt());
        ShowVolume();
    }

    protected override void OnEnable() => ShowVolume();

    /// <summary>The settings change it, too.</summary>
    protected override void OnUpdate() => ShowVolume();

    private void ShowVolume()
    {
        if (icon.IsAlive()) icon.Sprite = sprites.GetClampedElementOrDefault(SpriteIndex);
    }
}
