/*
 * Ties AssetReference to Background, so that fields can ask for a background.
 */
namespace Zelk.Backgrounds;

public class BackgroundAssetReference : AssetReference<Background>;
