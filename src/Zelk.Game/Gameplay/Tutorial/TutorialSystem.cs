namespace Zelk.Gameplay;

/// <summary>Keeps the tutorial ready to play.</summary>
public sealed partial class TutorialSystem : GameSystemNoSetting;
