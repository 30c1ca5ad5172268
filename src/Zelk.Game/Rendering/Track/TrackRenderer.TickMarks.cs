/*
 * Gathers the places of tick marks between the wheel and the horizon and draws them as two sets of
 * instances, strong and weak. DrawTickMarks refills the two static lists on each call that gets
 * past its checks, and ResetScratch empties them along with other static working data of the
 * renderer.
 */
using System.Runtime.InteropServices;

namespace Zelk.Rendering;

/// <summary>Small marks on the track where the music counts.</summary>
public static partial class TrackRenderer
{
    private static readonly List<Mat4> StrongTicks = [];
    private static readonly List<Mat4> WeakTicks = [];

    private static void ResetScratch()
    {
        CurveForGradient.Clear();
        StrongTicks.Clear();
        WeakTicks.Clear();
        BeatHoldReleases.Clear();
        _trackTextureOffsetPerPlayer = 0f;
    }

    private static void DrawTickMarks(RenderContext context, PlayState playState, bool isOnlyPlay)
    {
        if (!isOnlyPlay || playState.PreviewState is not (PreviewState.NotPreview or PreviewState.CustomisePreview) || playState.TrackData is not { } track)
            return;
        if (playState.Container.Alive()?.SplineRenderer.Alive() is not { tickMaterial: { } material } spline) return;

        StrongTicks.Clear();
        WeakTicks.Clear();
        double from = playState.currentTrackTime, to = from + playState.LeadInTicks.ToSeconds();
        // Starting from the whole tick at or before the wheel ties the marks to the music, so they
        // do not slide along with the time. Places before the wheel are left out below.
        var tick = new Rational(track.GetTickAtTime(from).FloorToInt());
        var end = new Rational(track.GetTickAtTime(to).CeilToInt());
        while (tick < end)
        {
            var time = track.GetTimeForTick(tick.AsIndexedPosition);
            if (time >= from && time <= to)
            {
                var place = track.Spline.GetPoint(time, playState).GetTransformWithScale(GetWheelScale(playState));
                var isStrong = tick.IsInteger && track.IsStrongTick(tick.FloorToInt());
                (isStrong ? StrongTicks : WeakTicks).Add(place);
            }
            // Rational keeps the steps exact: with a tickLength of 1, eight steps make a whole
            // tick again and IsInteger holds.
            tick += new Rational(1, 8) / track.TimeSignatureSegments.GetSignatureAtTick(tick.FloorToInt()).tickLength;
        }
        Draw(StrongTicks, spline.strongTickMesh);
        Draw(WeakTicks, spline.weakTickMesh);

        void Draw(List<Mat4> places, Mesh? mesh)
        {
            // Places are gathered in order of time, so those cut off at MaxInstances are the
            // farthest ones.
            if (places.Count > 0 && mesh.IsAlive())
                context.DrawInstanced(mesh, CollectionsMarshal.AsSpan(places)[..Math.Min(places.Count, RenderContext.MaxInstances)], material);
        }
    }
}
