/*
 * Holds what one colour profile needs: a blender for each colour type, its own copy of the note
 * looks, and the buffer of resulting colours. Initialise fills these from the settings. After
 * that, a change of one colour type updates the matching materials in the valid and the invalid
 * look, and then the whole array of colours is uploaded again.
 */
namespace Zelk.Rendering;

public partial class ColorSystem
{
    public const int MostColorProfiles = 8;

    /// <summary>One set of note colours, and everything that is drawn with them.</summary>
    public sealed class NoteColorProfile(int index)
    {
        /// <summary>
        /// Both arrays are indexed by the number of the NoteColorType.
        /// </summary>
        private readonly Vector4[] _noteColors = new Vector4[GameplayColorBlender.NoteColorTypeCount];
        private readonly GameplayColorBlender?[] _blenders = new GameplayColorBlender?[GameplayColorBlender.NoteColorTypeCount];
        private NoteRenderingPropertiesConfig? _noteRendering;

        /// <summary>The colour of each kind of note, as shaders read it.</summary>
        public GpuBuffer NoteColorsBuffer { get; } = new();

        public NoteRenderingProperties? NoteRenderingProperties => _noteRendering?.valid;

        public NoteRenderingProperties? InvalidNoteRenderingProperties => _noteRendering?.invalid;

        public GameplayColorBlender? GetBlender(NoteColorType type) => _blenders.GetElementOrDefault((int)type);

        internal void Initialise(ColorSystemSettings settings)
        {
            // Without a live asset both looks stay null, and a colour change then only refreshes
            // the buffer.
            _noteRendering = settings.noteRenderingProperties.Alive() is { } look ? DataAsset.Copy(look) : null;
            for (var i = 0; i < _blenders.Length; i++)
                _blenders[i] = CreateColorBlender(settings.baseGameplayColorBlender, (NoteColorType)i, index);
            // A loop of its own, so that all blenders are in place before the first one is
            // changed.
            foreach (var blender in _blenders) blender?.ApplyAllModifications();
            OnNoteColorChanged();
        }

        internal void OnNoteColorChanged(NoteColorType type)
        {
            NoteRenderingProperties?.UpdateColoring(type, index);
            InvalidNoteRenderingProperties?.UpdateColoring(type, index);
            OnNoteColorChanged();
        }

        // The first kind is no note's: it stays without colour.
        private void OnNoteColorChanged()
        {
            // A kind without a blender gets a clear colour.
            for (var i = 1; i < _noteColors.Length; i++)
                _noteColors[i] = _blenders[i]?.colorBlend.GetColor(GameplayColorType.RGB) ?? Color.Clear;
            NoteColorsBuffer.SetData<Vector4>(_noteColors);
        }

        private static GameplayColorBlender? CreateColorBlender(GameplayColorBlender? original, NoteColorType type, int profile)
        {
            if (!original.IsAlive()) return null;
            // Each type and profile gets its own copy, as the two values set next would otherwise
            // overwrite each other on one shared blender.
            var copy = DataAsset.Copy(original);
            (copy.NoteColorType, copy.colorProfileIndex) = (type, profile);
            return copy;
        }
    }
}
