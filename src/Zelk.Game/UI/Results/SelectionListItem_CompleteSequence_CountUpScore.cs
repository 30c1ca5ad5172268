/*
 * Replaces the parent's title with the key NoRankTitle after a failure, and with an empty one
 * otherwise, also without a play.
 */
namespace ZuMenuPlay.LevelComplete;

/// <summary>Lets the score run up.</summary>
public sealed class SelectionListItem_CompleteSequence_CountUpScore(SelectionListItem_LevelComplete? parentItem) :
    SelectionListItem_CompleteSequence(parentItem)
{
    public override LevelCompleteStateType CompleteStateType => LevelCompleteStateType.CountUpScore;

    public override string Title => PlayState?.playStateStatus == PlayStateStatus.Failure ? "NoRankTitle" : "";
}
