/*
 * Keeps a static list of the waveforms that wait to be painted. While it holds any, AddPasses
 * queues the pass, which paints them and empties the list, so a waveform has to be added again for
 * each new painting.
 */
namespace Zelk.Editor;

/// <summary>Paints the waveforms that have changed, before anything that shows them.</summary>
public sealed class SpectrumRenderFeature : RenderFeature
{
    private static readonly List<AudioSpectrumTextureGenerator> Waiting = [];

    private readonly SpectrumPass _pass = new() { Event = PassEvent.BeforeRendering };

    static SpectrumRenderFeature() => StaticState.OnReset(Waiting.Clear);

    public override void AddPasses(PassQueue queue, Camera camera)
    {
        if (Waiting.Count > 0) queue.Add(_pass);
    }

    internal static void Add(AudioSpectrumTextureGenerator waveform)
    {
        // A waveform that is added twice before the pass runs is painted once.
        if (!Waiting.Contains(waveform)) Waiting.Add(waveform);
    }

    internal static void Remove(AudioSpectrumTextureGenerator waveform) => Waiting.Remove(waveform);

    private sealed class SpectrumPass : RenderPass
    {
        public override void Execute(RenderContext context)
        {
            foreach (var waveform in Waiting) waveform.Paint(context);
            Waiting.Clear();
            // Painting may leave another target and other matrices set, so both are set again for
            // what is drawn next.
            context.SetTarget(context.Target);
            context.ResetViewAndProjection();
        }
    }
}
