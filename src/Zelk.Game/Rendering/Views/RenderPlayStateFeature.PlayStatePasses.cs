namespace Zelk.Rendering;

public sealed partial class RenderPlayStateFeature
{
    /// <summary>Plays that are drawn together: first what covers, then what is seen through and the displays.</summary>
    private sealed class PlayStatePasses(RenderPlayStateFeature feature)
    {
        public readonly List<TrackRenderer.RenderSetup> Setups = [];
        public readonly List<(int Slot, Mat4 View, Mat4 Projection)> Slots = [];
        private ObjectsPass? _opaquePass, _transparentPass;

        public Layout Layout { get; private set; }

        /// <summary>None for plays that are seen through the camera whose picture grows.</summary>
        public Camera? OwnCamera => Setups[0].LayoutOverride is null ? null : Setups[0].CameraOverride.Alive();

        public void Clear()
        {
            Setups.Clear();
            Slots.Clear();
        }

        public void Add(PassQueue queue, in TrackRenderer.RenderSetup setup, Layout layout, (int, Mat4, Mat4) slot)
        {
            Setups.Add(setup);
            Slots.Add(slot);
            _opaquePass ??= new ObjectsPass(this, feature, DrawQueue.Opaque);
            _transparentPass ??= new ObjectsPass(this, feature, DrawQueue.Transparent);
            if (Setups.Count > 1) return;
            Layout = layout;
            _opaquePass.ClearsDepth = setup.PlayState is { playerIndex: 0, PreviewState: PreviewState.NotPreview };
            _opaquePass.Enqueue(queue);
            _transparentPass.Enqueue(queue);
        }
    }
}
