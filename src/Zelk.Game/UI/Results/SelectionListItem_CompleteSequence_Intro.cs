namespace ZuMenuPlay.LevelComplete;

/// <summary>Says how the play ended.</summary>
public sealed class SelectionListItem_CompleteSequence_Intro(SelectionListItem_LevelComplete? parentItem) :
    SelectionListItem_CompleteSequence(parentItem)
{
    public override LevelCompleteStateType CompleteStateType => LevelCompleteStateType.Intro;

    public override string Title => PlayState?.playStateStatus switch
    {
        PlayStateStatus.Success => "CompleteSong",
        PlayStateStatus.Failure => "Failed",
        _ => "",
    };
}
