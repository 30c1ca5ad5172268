/*
 * Fills the panel of the player at playerIndex. Setup runs on enabling and writes everything as it
 * stands before the count, with numbers and graph at 0. OnUpdate then follows scoreCountUpAmount
 * of the sequence animator and rewrites both when it changes. Medal and numbers are switched to
 * manual in OnCreated, so that their values come from here.
 */
namespace ZuMenuPlay.TrackMenus;

/// <summary>How one of several players did.</summary>
public sealed class MultiplayerPlayerDisplay : Behaviour
{
    private const float WinnerColor = 0f, OtherColor = 1f;

    private static readonly string[] LabelKeys = ["MultiplayerPlayer_0", "MultiplayerPlayer_1", "MultiplayerPlayer_2", "MultiplayerPlayer_3"];

    public int playerIndex;
    public TranslatedText? wins, playerLabel;
    public SceneObject? crown;
    public SlantedRectangle? labelBacking;
    public TrackResultNumbers? resultNumbers;
    public PerformanceGraph? performanceGraph;
    public MedalDisplay? medalDisplay;
    public ScoreAtFailureNote? scoreAtFailure;

    /// <summary>How far the count has come that is shown.</summary>
    [NotStored] private float? animAmount;

    /// <summary>
    /// Looked up anew at each use; null where no play has this index.
    /// </summary>
    private PlayState? Play => Track.PlayStates.GetElementOrDefault(playerIndex);

    public void Setup()
    {
        var play = Play;
        // Compared by score and not by player, so a tie has several winners: with 900, 900 and 700
        // the first two both get a crown.
        var isWinner = play != null && Track.HighestScoringPlayState is { } best && best.TotalScore == play.TotalScore;
        // Null differs from any amount, so the next OnUpdate writes the numbers even if the count
        // still stands at 0.
        animAmount = null;
        if (medalDisplay.IsAlive())
        {
            medalDisplay.SceneObject.SetActiveIfNeeded(true);
            // The medal is made for the full count at once, while the numbers below start at 0.0.
            medalDisplay.Setup(new MedalValue(play, 1.0));
        }
        playerLabel.SetTranslationKey(LabelKeys.GetElementOrDefault(playerIndex) ?? "");
        if (playerLabel.Alive()?.SceneObject.Get<HdrMeshEffect>() is { } color) color.ColorIndex = isWinner ? WinnerColor : OtherColor;
        if (labelBacking.IsAlive()) labelBacking.InnerRadiusFillAmount = isWinner ? 1f : 0f;
        crown.Alive()?.SetActiveIfNeeded(isWinner);
        resultNumbers.Alive()?.SetValues(TrackResultNumbers.ValuesFromPlayState(play, 0.0));
        if (performanceGraph.IsAlive())
        {
            performanceGraph.SetupPerformanceGraph(play, play?.playStateStats ?? default, animationDuration: 0f);
            performanceGraph.currentTime = 0f;
        }
        scoreAtFailure.Alive()?.Show(play);
        wins.SetIntParam(LocalMultiplayerSystem.Instance?.ActivePlayers.GetElementOrDefault(playerIndex)?.totalWins ?? 0);
    }

    protected override void OnCreated()
    {
        // Otherwise a change of track or difficulty would let the medal choose its own value and
        // replace the player's.
        if (medalDisplay.IsAlive()) medalDisplay.manualSetup = true;
        if (resultNumbers.IsAlive()) resultNumbers.manualSetup = true;
    }

    protected override void OnEnable() => Setup();

    protected override void OnUpdate()
    {
        // Done before the early return below, because the medal's state can change while the
        // amount stands still.
        if (medalDisplay is { IsActiveAndEnabled: true }) medalDisplay.UpdateDisplayState();
        var amount = ZuCompleteSequenceAnimator.Instance.Alive()?.animatedValues.scoreCountUpAmount ?? 0f;
        if (!Utils.UpdateValue(ref animAmount, amount)) return;
        resultNumbers.Alive()?.SetValues(TrackResultNumbers.ValuesFromPlayState(Play, amount));
        if (performanceGraph.IsAlive()) performanceGraph.currentTime = amount;
    }
}
