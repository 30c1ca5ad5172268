/*
 * Steps running tints before the canvases update, each by the scaled or unscaled clock chosen in
 * Add, and drops a graphic once its StepFade returns false.
 */
namespace Brenko.Engine;

/// <summary>The graphics whose tint is on its way.</summary>
internal static class CanvasFades
{
    private static readonly List<(Graphic Graphic, bool Unscaled)> Running = [];

    static CanvasFades()
    {
        Hook();
        StaticState.OnReset(static () =>
        {
            Running.Clear();
            Hook();
        });
    }

    public static void Add(Graphic graphic, bool unscaled) => Running.Add((graphic, unscaled));

    public static void Remove(Graphic graphic)
    {
        // Backwards, so that RemoveAt shifts only entries already visited; it goes on after a
        // match because Add accepts duplicates.
        for (var i = Running.Count - 1; i >= 0; i--)
            if (Running[i].Graphic == graphic) Running.RemoveAt(i);
    }

    private static void Hook() => FrameLoop.Add(FramePhase.BeforeCanvases, Step);

    private static void Step()
    {
        for (var i = Running.Count - 1; i >= 0; i--)
            if (!Running[i].Graphic.StepFade(Running[i].Unscaled ? Clock.UnscaledNow : Clock.Now)) Running.RemoveAt(i);
    }
}
