namespace ZuMenuPlay.LevelComplete;

/// <summary>Says how the play ended.</summary>
public sealed class SelectionListItem_CompleteSequence_Intro(SelectionListItem_LevelComplete? parentItem) :
    SelectionListItem_CompleteSequence(parentItem)
{
    public override LevelCompleteStateType CompleteStateType => LevelCompleteStateType.Intro;

    public override string Title => PlayState?.playStateStatus switch
    {
        // Nearly everybody ends it with a failure, and has not failed.
        _ when PlayState is { IsEndless: true } => "Practice_Endless",
        PlayStateStatus.Success => "CompleteSong",
        PlayStateStatus.Failure => "Failed",
        _ => "",
    };
}
