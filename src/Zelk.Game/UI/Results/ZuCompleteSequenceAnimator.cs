namespace ZuMenuPlay.LevelComplete;

/// <summary>Tells the results of a play step by step.</summary>
public partial class ZuCompleteSequenceAnimator : Behaviour
{
    public static ZuCompleteSequenceAnimator? Instance => ZuSelectionListMenu.Instance?.completeSequenceAnimator.Alive();
}
