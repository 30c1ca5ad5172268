namespace Zelk.UI;

/// <summary>An endless play has no song that could give it a name. This one says so, and how far it went.</summary>
public sealed class EndlessPlayName : Behaviour, ISelectionListItemHandler
{
    /// <summary>Shows the name of a song otherwise.</summary>
    public TranslatedText? title;

    /// <summary>How many pieces were reached. Without it the title says that, too.</summary>
    public TranslatedText? distance;

    public void SetupListItem(ItemWithContext item)
    {
        var isEndless = item.item is IPlayStateItem { PlayState.IsEndless: true };
        var (name, pieces) = isEndless ? (EndlessModeSelectionItem.Instance.Title, GetDistance(((IPlayStateItem)item.item!).PlayState!)) : ("", "");
        if (distance.IsAlive()) distance.TextToAppend = pieces;
        else if (isEndless) name += $": {pieces}";
        if (title.IsAlive()) title.TextToAppend = name;
    }

    private static string GetDistance(PlayState play) => play.playStateStatus == PlayStateStatus.Success
        ? new TranslationReference("Results_AllPieces").Formated(play.PieceCount)
        : new TranslationReference("Results_Pieces").Formated(play.PiecesReached, play.PieceCount);
}
