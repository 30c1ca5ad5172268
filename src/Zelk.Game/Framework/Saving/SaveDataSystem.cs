namespace Zelk.Framework;

/// <summary>Says which kinds of assets players' files may hold.</summary>
public sealed class SaveDataSystem : GameSystemNoSetting
{
    public SaveDataSystem()
    {
        SaveableEngineObjectStoredInFile.RegisterSavableEngineObjectType(typeof(TrackInfo));
        SaveableEngineObjectStoredInFile.RegisterSavableEngineObjectType(typeof(TrackData));
        SaveableEngineObjectStoredInFile.RegisterSavableEngineObjectType(typeof(ClipInfo));
    }
}
