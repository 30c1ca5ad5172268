/*
 * Sorts the loose meshes of a note skin into named slots, one for each kind of note. The
 * constructor looks up every slot once by a fixed mesh name, in a plain and an invalid form, and
 * gives all slots the same texture override. CurrentSelectedMeshes then gathers such slots for one
 * player, with separate sets for the two note colours.
 */
namespace GameSystems.ItemConfig;

public sealed partial class NoteSkinConfig
{
    /// <summary>The shapes of one skin, found by their names.</summary>
    public sealed class NoteSkinMeshes(Mesh[] meshes, NoteTextureOverride textureOverride)
    {
        public readonly Meshes match = Find(meshes, "Note", textureOverride);
        public readonly Meshes tap = Find(meshes, "Note_Tap", textureOverride);
        public readonly Meshes beat = Find(meshes, "Note_Beat", textureOverride);
        public readonly Meshes beatHoldSegment = Find(meshes, "Note_Beat_Hold_Segment", textureOverride);
        public readonly Meshes beatRelease = Find(meshes, "Note_Beat_Release", textureOverride);
        public readonly Meshes holdRelease = Find(meshes, "Note_Hold_Release", textureOverride);
        public readonly Meshes spinLeft = Find(meshes, "Note_Spin_Left", textureOverride);
        public readonly Meshes spinRight = Find(meshes, "Note_Spin_Right", textureOverride);

        public struct Meshes
        {
            public Mesh? normal;

            /// <summary>For a note that was taken out of play.</summary>
            public Mesh? invalid;
            public NoteTextureOverride textureOverride;

            public readonly Mesh? GetMesh(bool isInvalid) => isInvalid ? invalid : normal;
        }

        /// <summary>
        /// The first live mesh with exactly this name wins; null when there is none.
        /// </summary>
        public static Mesh? FindMesh(Mesh[] meshes, string name)
        {
            foreach (var mesh in meshes)
                if (mesh.IsAlive() && mesh.Name == name) return mesh;
            return null;
        }

        /// <summary>
        /// "Note_Tap" fills normal, and "Note_Tap (wire)" fills invalid. A mesh that is missing
        /// leaves its field null, so callers of GetMesh have to expect that.
        /// </summary>
        private static Meshes Find(Mesh[] meshes, string name, NoteTextureOverride textureOverride) => new()
        {
            normal = FindMesh(meshes, name),
            invalid = FindMesh(meshes, name + " (wire)"),
            textureOverride = textureOverride,
        };
    }

    /// <summary>What one player's notes look like, which may come from several skins.</summary>
    public sealed class CurrentSelectedMeshes
    {
        public NoteSkinMeshes.Meshes beatHoldSegment, beatRelease, spinLeft, spinRight, beat;
        public Texture? textureOverride;
        public Colored noteA, noteB;

        /// <summary>
        /// Index 0 gives noteA, and any other number gives noteB.
        /// </summary>
        public Colored GetColored(int colorIndex) => colorIndex == 0 ? noteA : noteB;

        public struct Colored
        {
            public NoteSkinMeshes.Meshes match, tap, holdRelease;
        }
    }
}
