namespace Zelk.UI;

/// <summary>What players have to know because only they can mend it. Each is told once, as soon as a menu can show it.</summary>
public static class PlayerWarnings
{
    private static readonly List<(TranslationReference Text, string Detail)> Known = [];
    private static int _told;

    static PlayerWarnings() => StaticState.OnReset(static () =>
    {
        Known.Clear();
        _told = 0;
    });

    /// <param name="detail">Several for one text are told together.</param>
    public static void Add(TranslationReference text, string? detail = null)
    {
        var index = Known.FindIndex(known => known.Text == text);
        if (index < 0) Known.Add((text, detail ?? ""));
        else if (index >= _told && detail != null && !Known[index].Detail.Split('\n').Contains(detail))
            Known[index] = (text, $"{Known[index].Detail}\n{detail}");
    }

    /// <summary>Should it be so again, that is news.</summary>
    public static void Forget(TranslationReference text)
    {
        var index = Known.FindIndex(known => known.Text == text);
        if (index < 0) return;
        Known.RemoveAt(index);
        if (index < _told) _told--;
    }

    public static void OnNewSecond()
    {
        if (_told == Known.Count || !GameStateManager.AllScenesLoadedAndActivated) return;
        if (GameStates.PlayingTrack.IsActive() || GameStates.IsOnTheWayToPlay) return;
        if (ModalMessageDialog.Instance is not { } dialog) return;
        var (text, detail) = Known[_told++];
        dialog.AddMessage($"{text.Translation}\n{SdfText.Plain(detail)}".TrimEnd(), null, ModalMessageDialog.EmptyCallback, Strings.Okay);
    }
}
