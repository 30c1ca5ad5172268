namespace Zelk.Framework;

/// <summary>Says which kinds of assets players' files may hold.</summary>
public sealed class SaveDataSystem : GameSystemNoSetting;
