/*
 * Finishes a play when its result screen opens and follows it up when the screen closes. Opening
 * notes whether ZiriZu was already unlocked, then has the play processed and starts the animation.
 * Closing stops the animation, announces ZiriZu if it is open now but was not before, and then
 * checks whether to ask for a rating. Both ends look at PlayState.Active, so the play has to be
 * still active on leaving for its unlock to be found.
 */
using Marlune.RateMeExperience;

namespace Zelk.States;

/// <summary>Shows what the play was worth.</summary>
public partial class CompleteSequenceGameState : GameState
{
    /// <summary>Whoever has started so many songs may be asked for a rating: after a good play, or in any case.</summary>
    private const int GamesBeforeRating = 5, GamesBeforeRatingInAnyCase = 15;
    private const decimal GoodPercentage = 80m;

    private bool _wasZirizuUnlocked;

    protected override void OnBecameActive()
    {
        // Has to come before ProcessSongComplete, or an unlock by this very play would look like
        // an old one and go unannounced.
        _wasZirizuUnlocked = GetSongWithOpenZiriZu() != null;
        foreach (var playState in Track.PlayStates) playState.Container.Alive()?.ClearHoldEdges();
        PlayState.Active?.ProcessSongComplete();
        ZuCompleteSequenceAnimator.Instance?.DoSequence();
    }

    protected override void OnBecameInactive()
    {
        ZuCompleteSequenceAnimator.Instance?.KillSequence();
        if (GetSongWithOpenZiriZu() is { } song && !_wasZirizuUnlocked) TellOfZiriZu(song);
        CheckRateMe();
    }

    /// <summary>Once ever, and not before there is somebody who can ask.</summary>
    private static void CheckRateMe()
    {
        if (RateMeManager.Instance.Alive() is not { } prompt) return;
        var games = (PlayerStatsStore.Instance?.GamesStarted).GetValue();
        var isGood = PlayState.Active is { } play &&
            play.TotalScore >= TrackDataMetadata.GetScoreAtPercentage(GoodPercentage, play.MaxPossibleScoreState.MaxPossibleScore);
        // Both limits are exclusive: a good play counts from the 6th game started, any other from
        // the 16th.
        if (games > GamesBeforeRatingInAnyCase || (games > GamesBeforeRating && isGood)) prompt.ShowPopupOnceEver();
    }

    /// <summary>Only a play of the difficulty before it can open it.</summary>
    private static MetadataHandle? GetSongWithOpenZiriZu()
    {
        // No active play, a setup of another kind or another difficulty all give null, which
        // callers read as not unlocked.
        if (PlayState.Active?.TrackDataSetup is not { IsSetupForSingleTrackSegment: true, SetupParameters.playType: PlayType.Standard } setup ||
            PlayState.Active.CurrentDifficulty != TrackData.DifficultyType.Zu) return null;
        var song = setup.TrackDataSegmentForSingleTrackDataSetup.metadata;
        // Missing stats compare as null with true, so they count as locked.
        return song is { IsCustom: false } && song.HasValidTrackData() && song.Stats?.HasUnlockedZiriZu(song.TrackDataMetadata) == true ? song : null;
    }

    private static void TellOfZiriZu(MetadataHandle song)
    {
        var rating = song.TrackDataMetadata?.GetMetadataForDifficulty(TrackData.DifficultyType.ZiriZu)?.DifficultyRating;
        var text = $"{song.Title}\n{new TranslationReference("DifficultyRating").TranslationOrKey}: {rating}";
        // The stored 0 means not yet explained; setting 1 keeps the longer text to one time.
        // Without settings the explanation is left out.
        if (PlayerSettingsData.Instance?.ZiriZuPopup is { Value: 0 } hasBeenExplained)
        {
            hasBeenExplained.Value = 1;
            text += "\n \n" + new TranslationReference("ZiriZu_Unlocked_Explanation").TranslationOrKey;
        }
        ModalMessageDialog.Instance?.AddMessage(
            text, new TranslationReference("ZiriZu_Unlocked_Message"), ModalMessageDialog.EmptyCallback, new TranslationReference("Okay"));
    }
}
