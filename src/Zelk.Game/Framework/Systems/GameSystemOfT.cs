/*
 * Finds a system's settings by its name and hands them over typed: GetSettingsHandle looks up a
 * reference asset called like the system, and Init passes the loaded object to InitSettings.
 */
namespace Zelk.Framework;

/// <summary>A system with settings: a data asset, or a component of a template.</summary>
public abstract class GameSystem<T> : GameSystem where T : EngineObject
{
    private const string GameSettingsReferenceAssetFolder = "References/";

    public override IPermanentHandle? GetSettingsHandle()
    {
        var reference = Resources.Load<GameSettingsReferenceAsset>(GameSettingsReferenceAssetFolder + SystemName)
            ?.GetSettingsReference();
        return reference != null && reference.HasAsset()
            ? new PermanentReference<T> { guid = reference.guid }.GetTypedHandle()
            : null;
    }

    /// <summary>
    /// An object of another type arrives as null, just like missing settings.
    /// </summary>
    public sealed override void Init(EngineObject? settings) => InitSettings(settings as T);

    public abstract void InitSettings(T? gameSettings);
}
