/*
 * Turns the play's current time into a filled bar and two clocks, once a frame. Init hands over
 * the display and prepares the font; as long as there is no play with track data, OnLateUpdate
 * leaves things as they stand. An ordinary song is measured in seconds against its length, an
 * endless one in ticks against the section now playing.
 */
namespace Zelk.Rendering;

/// <summary>How far the song has come. A song without end shows its present piece.</summary>
public sealed class DomeHudTrackTimeBar : Component, IDomeHudInit
{
    private const string Endless = "∞";

    /// <summary>Longer songs are rare, and their last clocks may be made while they play.</summary>
    private const int MostClocks = 600;

    public RectTransform? fillRect;
    public Transform? fillRectScaled;
    public TranslatedText? trackLengthText, trackTimePassedText;

    private DomeHud? _parentHud;
    private string? originalLengthFormat;
    /// <summary>
    /// Clocks from 0:00 on that have been made so far. Init leaves it alone, so a longer song adds
    /// just the missing ones.
    /// </summary>
    private int _clocks;

    public void Init(DomeHud domeHud)
    {
        _parentHud = domeHud;
        // No figure may be missing when its second comes.
        trackTimePassedText.Alive()?.TextComponent?.Font?.EnsureGlyphs("0123456789:");
    }

    protected override void OnLateUpdate()
    {
        if (_parentHud?.PlayState is not { TrackData: { } track } playState) return;
        var isEndless = playState.SetupParameters.playType == PlayType.Endless;
        // The second that has begun counts as whole: an end at 125.4 s gives 126. The result is at
        // least 1, so the division below never meets a zero.
        var length = Math.Max((int)track.GameplayEndTick.ToSeconds(), 0) + 1;
        // A chart that is tried stands still at its end, and says so.
        var time = playState.CurrentTrackTick < track.GameplayEndTick ? playState.currentTrackTime : length;
        var passed = Math.Min(length, time.FloorToInt());
        var section = playState.CurrentTrackDataSection;
        var fill = isEndless
            ? playState.CurrentTrackTick.LinearMap(section.StartTick, section.EndTick)
            : (time / length).Clamp01();

        if (trackLengthText.IsAlive())
        {
            // Taken once, before the text is blanked for an endless song; read later, it would be
            // empty and an ordinary song could not get its format back.
            originalLengthFormat ??= trackLengthText.Translation.ThisOrEmpty();
            Show(trackLengthText, length);
            trackLengthText.Translation = isEndless ? "" : originalLengthFormat;
            trackLengthText.TextToAppend = isEndless ? Endless : "";
        }
        if (trackTimePassedText.IsAlive())
        {
            MakeClocks(trackTimePassedText.TranslationReference, length);
            // A negative time shows as 0:00.
            Show(trackTimePassedText, Math.Max(passed, 0));
        }
        var end = new Vector2(fill, 1f);
        if (fillRect.IsAlive() && fillRect.AnchorMax != end) fillRect.AnchorMax = end;
        if (fillRectScaled.IsAlive()) fillRectScaled.LocalScale = new Vector3(fill, 1f, 1f);

        void MakeClocks(TranslationReference? format, int seconds)
        {
            if (format is { FormattedCacheCount: < MostClocks }) format.FormattedCacheCount = MostClocks;
            // With a length of 126 the first frame makes 0:00 to 2:06, and later frames find
            // nothing left to do.
            for (; _clocks < Math.Min(seconds + 1, MostClocks); _clocks++) format?.FormattedWithInt(_clocks / 60, _clocks % 60);
        }

        static void Show(TranslatedText text, int seconds) =>
            (text.IntParam1, text.IntParam2) = Math.DivRem(seconds, 60);
    }
}
