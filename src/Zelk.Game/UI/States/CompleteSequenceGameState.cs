/*
 * Closes a finished play: entering the state processes the result and starts the animation,
 * leaving it stops the animation. Around this it compares whether the song's ZiriZu difficulty was
 * open before and after, and tells the player if it has newly opened.
 */
namespace Zelk.UI;

/// <summary>Shows what the play was worth.</summary>
public partial class CompleteSequenceGameState : GameState
{
    private bool _wasZirizuUnlocked;

    protected override void OnBecameActive()
    {
        // Has to be read before ProcessSongComplete. Read later, a difficulty opened by this very
        // play would count as open before, and the message would not come.
        _wasZirizuUnlocked = GetSongWithOpenZiriZu() != null;
        foreach (var playState in Track.PlayStates) playState.Container.Alive()?.ClearHoldEdges();
        PlayState.Active?.ProcessSongComplete();
        ZuCompleteSequenceAnimator.Instance?.DoSequence();
    }

    protected override void OnBecameInactive()
    {
        ZuCompleteSequenceAnimator.Instance?.KillSequence();
        if (GetSongWithOpenZiriZu() is { } song && !_wasZirizuUnlocked) TellOfZiriZu(song);
    }

    /// <summary>Only a play of the difficulty before it can open it.</summary>
    private static MetadataHandle? GetSongWithOpenZiriZu()
    {
        // Null means either not open or not eligible: other difficulties, play types and
        // multi-segment setups end here.
        if (PlayState.Active?.TrackDataSetup is not { IsSetupForSingleTrackSegment: true, SetupParameters.playType: PlayType.Standard } setup ||
            PlayState.Active.CurrentDifficulty != TrackData.DifficultyType.Zu) return null;
        var song = setup.TrackDataSegmentForSingleTrackDataSetup.metadata;
        return song is { IsCustom: false } && song.HasValidTrackData() && song.Stats?.HasUnlockedZiriZu(song.TrackDataMetadata) == true ? song : null;
    }

    private static void TellOfZiriZu(MetadataHandle song)
    {
        var rating = song.TrackDataMetadata?.GetMetadataForDifficulty(TrackData.DifficultyType.ZiriZu)?.DifficultyRating;
        var text = $"{song.Title}\n{new TranslationReference("DifficultyRating").TranslationOrKey}: {rating}";
        // The explanation is added once: the stored 0 becomes 1, and later messages carry title
        // and rating only.
        if (PlayerSettingsData.Instance?.ZiriZuPopup is { Value: 0 } hasBeenExplained)
        {
            hasBeenExplained.Value = 1;
            text += "\n \n" + new TranslationReference("ZiriZu_Unlocked_Explanation").TranslationOrKey;
        }
        ModalMessageDialog.Instance?.AddMessage(
            text, new TranslationReference("ZiriZu_Unlocked_Message"), ModalMessageDialog.EmptyCallback, new TranslationReference("Okay"));
    }
}
