namespace Zelk.Backgrounds;

/// <summary>The backgrounds that the game itself asks for.</summary>
public class UtilityBackgroundList : DataAsset
{
    public BackgroundAssetReference? defaultBackground;
    public BackgroundAssetReference? practiceBackground;
    public BackgroundAssetReference? defaultCustomBackground;
    public BackgroundAssetReference? defaultEndlessModeBackground;
}
