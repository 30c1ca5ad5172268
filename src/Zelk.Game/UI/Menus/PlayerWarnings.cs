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

    public static void Add(TranslationReference text, string? detail = null)
    {
        foreach (var known in Known)
            if (known.Text == text) return;
        Known.Add((text, detail ?? ""));
    }

    public static void OnNewSecond()
    {
        if (_told == Known.Count || !GameStateManager.AllScenesLoadedAndActivated || GameStates.PlayingTrack.IsActive()) return;
        if (ModalMessageDialog.Instance is not { } dialog) return;
        var (text, detail) = Known[_told++];
        dialog.AddMessage($"{text.Translation}\n{detail}".TrimEnd(), null, ModalMessageDialog.EmptyCallback, Strings.Okay);
    }
}
