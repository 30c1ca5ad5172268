namespace Zelk.UI;

/// <summary>An entry that stands for a play: what is shown of it is what was played.</summary>
public interface IPlayStateItem
{
    PlayState? PlayState { get; }

    LevelCompleteStateType CompleteStateType { get; }
}
