/*
 * Builds a ferry that passes the player once in a song, and the horn that sounds near the song's
 * end. A timeline bound to the song's normalised time calls Sail, which places an invisible course
 * object on a flat map, and a wrapping component carries that over to the visible ship. The horn
 * has a clip of its own on the same time scale. Both ask BackgroundManager.IsGroundAndSkyAlone
 * while the song runs, so the answer may change after the ferry is built.
 */
namespace Zelk.Scenes;

/// <summary>Comes by once in a song, on the water beside the track, and sounds its horn after the last note.</summary>
internal static class Ferry
{
    private const float Lane = -4.2f;

    // As shares of a song, and in steps ahead of the player.
    private const float Comes = 0.3f, Leaves = 0.42f, From = 75f, To = -15f, LastNoteIsOver = 0.99f;

    public static SceneObject Make()
    {
        var root = new SceneObject("Ferry");
        var ship = WorldParts.Shape("Ship", MakeShip(), WorldParts.Material("world/object",
            ("_Color", Color.Gray(0.3f)), ("_GlowColor", Color.Gray(0.9f)), ("_Pulse", new Vector4(0.3f, 3f, 1f, 0f))),
                root.Transform);

        // On a flat map: the ship itself goes round the world.
        var course = new SceneObject("Course", root.Transform);
        course.Add<WrapOtherTransformAroundSphere>().otherTransform = ship.Transform;
        var voyage = new Timeline("Voyage") { Duration = 1.0 };
        // It waits 75 steps ahead until 0.3 of the song, falls back to 15 behind by 0.42, and
        // stays there. Half way, at 0.36, it is about 30 ahead. The keys run from 0 to 1 because
        // normalised time does, as does the duration.
        voyage.Clips().Add(new Clip("Voyage").Curve<Transform>(Sail,
            new Curve(new(0f, From), new(Comes, From), new(Leaves, To), new(1f, To))));
        var player = course.Add<TimelinePlayer>();
        player.Asset = voyage;
        player.PlayOnEnable = false;
        course.Add<BackgroundTrackTimeline>().timeScaleType = TrackAnimationTimeScale.NormalisedTrackTime;

        // The left side is evaluated from left to right, so Add has made the component before Get
        // asks for it.
        var horn = new SceneObject("Horn", root.Transform);
        (horn.Add<PlayAudioClip>().soundEffectNames, horn.Get<PlayAudioClip>()!.onlyPlayWithGameState) =
            (["FerryHorn"], "PlayingTrack");
        var farewell = horn.Add<TrackAnimation>();
        farewell.timeScaleType = TrackAnimationTimeScale.NormalisedTrackTime;
        farewell.triggerAnimationEvents = true;
        farewell.clip = new Clip("Farewell").Event<PlayAudioClip>(LastNoteIsOver, static horn =>
        {
            if (!BackgroundManager.IsGroundAndSkyAlone) horn.Play(0);
        });
        return root;
    }

    private static void Sail(Transform course, float ahead)
    {
        // When only ground and sky are wanted, the ship is held at its far waiting place instead
        // of being switched off.
        if (BackgroundManager.IsGroundAndSkyAlone) ahead = From;
        // Without an active layer the distance counts as zero, so the ship is placed from the
        // start of the track.
        var player = BackgroundActiveLayer.MainActive?.CurrentUnwrappedDistance ?? 0f;
        course.Position = new Vector3(Lane, -0.1f, player + ahead);
    }

    private static Mesh MakeShip()
    {
        var shape = new ShapeBuilder();
        shape.Box(new Vector3(0f, 0.15f, 0f), new Vector3(1.1f, 0.6f, 5f), WorldShapes.Body, WorldShapes.Dim)
            .Box(new Vector3(0f, 0.7f, 0.3f), new Vector3(0.9f, 0.5f, 3.8f), WorldShapes.Pale, WorldShapes.Body)
            .Box(new Vector3(0f, 1.15f, 0.6f), new Vector3(0.7f, 0.4f, 2.2f), WorldShapes.Pale, WorldShapes.Body)
            .Box(new Vector3(0f, 1.7f, 0.9f), new Vector3(0.3f, 0.8f, 0.4f), WorldShapes.Body, WorldShapes.Glow);
        // Nine windows, from -1.4 to 1.8. They are 0.94 wide on a deck of 0.9, so they stand out
        // by 0.02 on either side and are not buried in the wall.
        for (var z = -1.4f; z < 2f; z += 0.4f)
            shape.Box(new Vector3(0f, 0.72f, z), new Vector3(0.94f, 0.16f, 0.2f), WorldShapes.Glow, WorldShapes.Glow);
        // This last light stands out from the end of the upper deck that faces the player while
        // the ship is ahead.
        return shape.Box(new Vector3(0f, 1.2f, -0.52f), new Vector3(0.5f, 0.14f, 0.05f), WorldShapes.Glow,
            WorldShapes.Glow).Build("Ship");
    }
}
