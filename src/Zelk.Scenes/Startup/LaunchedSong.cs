using Zelk.Chart;
using Zelk.Gameplay;

namespace Zelk.Scenes;

/// <summary>Says on the way into a play what is about to be played.</summary>
internal sealed class LaunchedSong : Behaviour
{
    /// <summary>Shows cover and title.</summary>
    public SelectionItemBasicHandler? basics;
    public TranslatedText? artist, difficulty;

    protected override void OnEnable()
    {
        if (GameStates.LoadIntoPlayingGameState?.Handle?.Setup is not { } setup) return;
        var first = setup.TrackDataSegments.GetFirstElementOrDefault();
        ISelectionListItem? song = setup.SetupParameters.playType == PlayType.Endless ? EndlessModeSelectionItem.Instance : first.metadata;
        basics.Alive()?.SetupListItem(new ItemWithContext(song));
        artist.SetStringParam((song as MetadataHandle)?.TrackInfoMetadata?.artistAndFeatFormatted);
        // Friends each play what they prefer.
        difficulty.SetTranslation(setup.PlayerOverrides == null ? Strings.TranslationForDifficulty(first.difficulty) : null);
    }
}
