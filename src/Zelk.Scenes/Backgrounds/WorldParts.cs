/*
 * Builds the scene objects and materials of a world: a rippling ground, rows of repeated
 * templates, floating motes, sparks beside the wheel and an animator that follows the music. The
 * object builders put their work on a root, with moving or particle parts on children, so a caller
 * can place the root without disturbing offsets inside it. Template and Refer share no state and
 * meet through a guid made from the name. Ground needs its order: the caller's changes come after
 * the defaults and before the spectrum keyword is read.
 */
namespace Zelk.Scenes;

/// <summary>The pieces that every world is put together from.</summary>
internal static class WorldParts
{
    private const int BurstSize = 1;

    /// <summary>So much of the ground lies behind the player.</summary>
    private const float GroundBehind = 12f;

    /// <summary>Registers a template and answers how to refer to it.</summary>
    public static SceneObjectAssetReference Template(string name, Func<SceneObject> build)
    {
        // The guid comes from the name alone, so other templates may call Refer with that name
        // before or after this registration. The build function is handed on and not run here.
        var reference = Refer(name);
        ContentStore.AddTemplate("t_worlds", name, reference.Guid, build);
        return reference;
    }

    /// <summary>
    /// The prefix is part of what the guid is made from, so changing it or a template's name
    /// changes the guid, and references saved elsewhere would no longer match.
    /// </summary>
    public static SceneObjectAssetReference Refer(string template) =>
        new() { Guid = ContentGuid.Of($"world {template}") };

    public static Material Material(string shader, params ReadOnlySpan<(string Name, Vector4 Value)> values)
    {
        // The ending of a name picks the setter: "_RimColor" goes through SetColor, "_Reach"
        // through SetVector. The match minds case, so "_color" is set as a plain vector.
        var material = new Material(ContentStore.Load<Shader>("shaders", shader));
        foreach (var (name, value) in values)
            if (name.EndsWith("Color", StringComparison.Ordinal)) material.SetColor(ShaderIds.Of(name), value);
            else material.SetVector(ShaderIds.Of(name), value);
        return material;
    }

    /// <summary>A ground that ripples wherever the player hits a note.</summary>
    public static SceneObject Ground(TessellationPatternType pattern, int across, int along, float size,
        Action<FacetedGroundMesh, Material> set)
    {
        var root = new SceneObject("Ground");
        var tiles = new SceneObject("Tiles", root.Transform);
        var material = Material("world/ground");
        tiles.Add<MeshRenderer>().SharedMaterial = material;
        var ground = tiles.Add<FacetedGroundMesh>();
        // These are set before the caller's function runs, so it can read or replace them. A count
        // or size replaced there does not change "_Reach", which is worked out before it.
        ground.pattern = pattern;
        (ground.countX, ground.countY) = (across, along);
        ground.scale = size;
        // The pattern's number is its index in the table, so the enum and the table must keep the
        // same order.
        var tile = TessellationPattern.Patterns[(int)pattern];
        // Half the width, then the length ahead of the player. With 40 tiles across, 50 along,
        // offsets of 1 and a size of 2, this gives 40 and 100 - 12 = 88.
        material.SetVector(ShaderIds.Of("_Reach"),
            new Vector4(across * tile.xOffsetPerTile * size / 2f, along * tile.yOffsetPerRow * size - GroundBehind, 0f,
                0f));
        set(ground, material);
        // Read only after the caller's function, which may switch spectrum data on or off; set
        // earlier, the shader and the mesh could disagree.
        material.SetKeyword(FacetedGroundMesh.SpectrumKeyword, ground.useSpectrumData);

        // Seen from straight above, so flat that near and far mean nothing.
        var camera = new SceneObject("Height camera", root.Transform).Add<Camera>();
        (camera.NearClipPlane, camera.FarClipPlane) = (-1f, 1f);
        camera.Enabled = false;
        AddRipples(root.Transform);
        return root;
    }

    /// <summary>Copies of something, one after the other along the ground.</summary>
    public static SceneObject Row(string name, SceneObjectAssetReference template, float distance, float start = 0f)
    {
        var root = new SceneObject(name);
        // The start is given to this inner object, so the root stays at its origin and can be
        // moved without losing it.
        var row = new SceneObject(name, root.Transform);
        row.Transform.LocalPosition = new Vector3(0f, 0f, start);
        var loader = row.Add<RepeatedBackgroundTemplateLoader>();
        loader.template = template;
        loader.wrapInstances = true;
        loader.offsetPerInstance = new Vector3(0f, 0f, distance);
        return root;
    }

    /// <summary>Copies of something along the track itself, however it flies.</summary>
    public static SceneObject RowOnTrack(string name, SceneObjectAssetReference template, float distance)
    {
        var root = new SceneObject(name);
        var loader = new SceneObject(name, root.Transform).Add<RepeatedBackgroundTemplateLoader>();
        loader.template = template;
        // The loader gets half of the distance asked for, so 10 is stored as 5. Row passes its
        // distance on whole.
        loader._distancePerInstance = distance / 2f;
        return root;
    }

    public static SceneObject Shape(string name, Mesh mesh, Material material, Transform? parent = null)
    {
        var shape = new SceneObject(name, parent);
        // Mesh and material are shared, not copied: shapes made from the same ones all change when
        // either is edited.
        shape.Add<MeshFilter>().SharedMesh = mesh;
        shape.Add<MeshRenderer>().SharedMaterial = material;
        return shape;
    }

    /// <summary>Gives something another look for quiet, for calm and for full music.</summary>
    /// <param name="fade">In seconds.</param>
    /// <param name="remembers">What the fullest music has brought stays.</param>
    public static void FollowMusic(SceneObject root, float fade, Clip quiet, Clip calm, Clip full, bool remembers = false)
    {
        // The controller's parameter and the component that writes it must carry the same name, so
        // both take it from here.
        const string Fullness = "Fullness";
        var following = new AnimatorController(root.Name).Int(Fullness, (int)MusicFullness.Calm);
        var layer = following.Layer("Looks");
        // The position in this list is the number of the fullness, and is used for both the
        // state's name and its condition. Reordering the enum without this list would play the
        // wrong clip.
        Clip[] looks = [quiet, calm, full];
        // Each look is entered from any state, so music may jump from quiet to full without
        // passing through calm.
        for (var i = 0; i < looks.Length; i++)
            layer.Any.To(layer.State($"{(MusicFullness)i}", looks[i]), fade).WhenEqual(Fullness, i);
        root.Add<Animator>().Controller = following;
        root.Add<AnimateAnimatorInteger>().parameterName = Fullness;
        root.Add<FeelsMusic>().remembers = remembers;
    }

    /// <summary>Specks of light that float around the player.</summary>
    public static SceneObject Motes(string name, float brightness, float rate, float size, float rise)
    {
        var root = new SceneObject(name);
        var place = new SceneObject("Motes", root.Transform);
        place.Add<PlaceOnWorldOffsetFromTransform>().offset = new Vector3(0f, 0f, 9f);
        var motes = place.Add<ParticleSystem>();
        // Motes already afloat stay where they are while their source moves on with the player.
        motes.InWorldSpace = true;
        // Lives last 5.5 seconds on average, so a rate of about 73 fills this limit, and a higher
        // one adds hardly any motes.
        motes.MaxParticles = 400;
        motes.RateOverTime = rate;
        motes.StartLifetime = new MinMax(4f, 7f);
        motes.StartSpeed = new MinMax(rise * 0.4f, rise);
        motes.StartSize = new MinMax(size * 0.4f, size);
        // The quarter turn points the box's forward axis up, so the start speed becomes a rise. It
        // also lays the 18 along the track and leaves the 3 as height.
        motes.Shape = new ParticleShape
        {
            kind = ParticleShape.Kind.Box, size = new Vector3(26f, 18f, 3f), position = new Vector3(0f, 1f, 0f),
            rotation = new Vector3(-90f, 0f, 0f),
        };
        (motes.StartColorMin, motes.StartColorMax) = (Color.Gray(brightness * 0.4f), Color.Gray(brightness));
        motes.ColorOverLifetime = FadeInAndOut;
        motes.SharedMaterial = Material("world/spark");
        return root;
    }

    /// <summary>Lights that race ahead on both sides of the track for what the player hits and holds.</summary>
    public static SceneObject Sparks()
    {
        var root = new SceneObject("Sparks");
        var wheel = new SceneObject("Beside the wheel", root.Transform);
        wheel.Add<PositionRelativeToWorldObject>().worldObjectType = WorldObjectType.Wheel;
        // The wheel object must exist by now, since MakeSide hangs each system under it.
        wheel.Add<EmitParticlesWithNoteType>().systems = [MakeSide(-1f), MakeSide(1f)];
        return root;

        EmitParticlesWithNoteType.SpawnSystemWithNoteType MakeSide(float side)
        {
            // Each side has its own system because the place of birth belongs to the system; only
            // the sign of x differs, giving 2.2 to either side.
            var sparks = new SceneObject("Side", wheel.Transform).Add<ParticleSystem>();
            sparks.MaxParticles = 120;
            sparks.StartLifetime = new MinMax(0.7f, 1.3f);
            sparks.StartSpeed = new MinMax(8f, 14f);
            sparks.StartSize = new MinMax(0.1f, 0.28f);
            sparks.Shape = new ParticleShape
            {
                radius = 0.25f, angle = 7f, position = new Vector3(side * 2.2f, 1.3f, 1f),
                rotation = new Vector3(-4f, 0f, 0f),
            };
            (sparks.StartColorMin, sparks.StartColorMax) = (Color.Gray(0.5f), Color.White);
            sparks.ColorOverLifetime = FadeOut;
            sparks.SharedMaterial = Material("world/spark");
            // Beats, spins and scratch ends throw more than taps. Sparks live about one second, so
            // even 24 per second keeps only some 24 alive, and the limit of 120 leaves room for
            // bursts.
            var (few, many) = (new IntRange(2, 5), new IntRange(4, 8));
            return new()
            {
                particleSystem = sparks,
                spawnCountWithBlueNotes = new IntRange(1, 3), spawnCountWithRedNotes = new IntRange(1, 3),
                spawnCountWithBlueTaps = few, spawnCountWithRedTaps = few, spawnCountWithBeats = many,
                spawnCountWithLeftSpins = many, spawnCountWithRightSpins = many, spawnCountWithScratchEnd = many,
                spawnWithBlueHoldPerSecond = 14f, spawnWithRedHoldPerSecond = 14f, spawnWithBeatHoldPerSecond = 20f,
                spawnWithLeftSpinPerSecond = 20f, spawnWithRightSpinPerSecond = 20f, spawnWithScratchPerSecond = 24f,
            };
        }
    }

    /// <summary>
    /// A new gradient is made at each read, so changing one system's fade leaves the others alone.
    /// </summary>
    private static Gradient FadeOut =>
        new() { colorKeys = [new(Color.White, 0f)], alphaKeys = [new(1f, 0f), new(0f, 1f)] };

    /// <summary>
    /// Alpha is 0 at both ends, so motes neither pop in nor vanish at once. In a life of 5 seconds,
    /// one brightens until 1.5 and dims from 3.5.
    /// </summary>
    private static Gradient FadeInAndOut => new()
    {
        colorKeys = [new(Color.White, 0f)],
        alphaKeys = [new(0f, 0f), new(1f, 0.3f), new(1f, 0.7f), new(0f, 1f)],
    };

    private static void AddRipples(Transform parent)
    {
        // The layer keeps ripples apart as input for the height map; on another layer they would
        // not count as part of it.
        var place = new SceneObject("Ripples", parent) { Layer = Layers.HeightMap };
        place.Add<PlaceInFrontOfHeightmapCamera>();
        var ripples = place.Add<ParticleSystem>();
        ripples.InWorldSpace = true;
        ripples.MaxParticles = 24;
        // Nothing flows by itself; ripples come only from the note component below.
        ripples.EmissionEnabled = false;
        ripples.StartLifetime = 1.1f;
        // With no speed and a radius of 0, a ripple stays at the point where it was born and only
        // grows, from 0.7 * 0.05 = 0.035 to 0.7.
        ripples.StartSpeed = 0f;
        ripples.StartSize = 0.7f;
        ripples.Shape = new ParticleShape { kind = ParticleShape.Kind.Sphere, radius = 0f };
        ripples.SizeOverLifetime = Curve.EaseInOut(0f, 0.05f, 1f, 1f);
        ripples.ColorOverLifetime = FadeOut;
        ripples.SharedMaterial = Material("world/ripple");

        // Given to taps, beats, spins and scratch ends alike. Plain notes and holds are not set
        // here and keep the defaults of a new entry.
        var one = new IntRange(BurstSize, BurstSize + 1);
        place.Add<EmitParticlesWithNoteType>().systems =
        [
            new()
            {
                particleSystem = ripples,
                spawnCountWithBlueTaps = one, spawnCountWithRedTaps = one, spawnCountWithBeats = one,
                spawnCountWithLeftSpins = one, spawnCountWithRightSpins = one, spawnCountWithScratchEnd = one,
            },
        ];
    }
}
