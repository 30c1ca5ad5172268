/*
 * Builds the flight as a tree of objects and one clip that moves all of it. Build makes the dark
 * ground, the gates, the streaks and then the song, and for each adds curves to the clip, which
 * find their objects by path below the flight object. AddPassage gives a gate or streak its growth
 * and Shine its light, both counted from the same start. The flight is left switched off;
 * switching it on plays the timeline and lets LaunchedSong fill in the texts.
 */
using Zelk.Backgrounds;
using Zelk.Framework;

namespace Zelk.Scenes;

/// <summary>Between the menus and a play: gates and streaks of light rush past, ever faster.</summary>
internal static class LaunchFlight
{
    private const int Gates = 9, Streaks = 48;
    private const float Seconds = 2.5f, SecondsPerGate = 0.85f, Size = 64f, Farthest = 0.2f, Nearest = 26f;

    /// <summary>
    /// These name the objects and also form the curves' paths, so both have to keep using the same
    /// constants.
    /// </summary>
    private const string Way = "Way", Middle = "Middle", Song = "Song";

    private static readonly float[] Colors = [MenuColor.Accent, MenuColor.Alarm, MenuColor.White];

    public static SceneObject Build()
    {
        var root = new SceneObject("Launch flight");
        var canvas = MenuParts.MenuCanvas("Launch canvas", root.Transform);
        var flight = canvas.Fill("Flight").SceneObject.Add<LaunchToGameTransitionTimeline>();
        flight.SceneObject.Add<CanvasGroup>().BlocksRaycasts = false;
        // Made before the gates and the song, so it is drawn behind them. It starts clear, and its
        // curve below changes only the alpha.
        var dark = flight.Fill("Dark").Shape(MenuColor.Deep, 0f, 0f);
        dark.Color = dark.Color.WithAlpha(0f);

        // Whom motion makes sick sees only how it grows dark.
        var way = flight.Fill(Way);
        // With enabledWithSetting false the gates and streaks show while the setting is off. The
        // song lies outside Way and stays either way.
        flight.SceneObject.Add<ToggleObjectWithSetting>().togglers =
            [new() { setting = nameof(TrackPlayerSettings.DisableTrackMotion), enabledWithSetting = false, objectToToggle = [way.SceneObject] }];
        var clip = new Clip("Gates");
        for (var i = 0; i < Gates; i++)
        {
            var gate = way.Box($"Gate {i}", Size, Size).Polygon(6f, Colors[i % Colors.Length], 3f);
            (gate.InnerRadius, gate.InnerRadiusFillAmount) = (0.9f, 0f);
            // Starts are 1.65 / 8, about 0.206 seconds, apart. The last gate starts at 1.65 and is
            // through at 2.5, just as the clip ends.
            var start = i * (Seconds - SecondsPerGate) / (Gates - 1);
            AddPassage(clip, gate.SceneObject.Name, start);
            clip.Curve<RoundedPolygon>($"{Way}/{gate.SceneObject.Name}", Light, Shine(start));
        }
        for (var i = 0; i < Streaks; i++)
        {
            // The arm stays in the middle and only its child lies off centre, by 25.6 to 56.32.
            // Scaling the arm therefore drives the light outwards as well as making it larger.
            var arm = way.Box($"Streak {i}", Size, Size);
            // The golden angle leaves no gap, however many have passed.
            arm.LocalEuler = new Vector3(0f, 0f, i * 137.5f);
            var streak = arm.Box("Light", 12f, 0.35f, Size * (0.4f + i % 5 * 0.12f)).Shape(Colors[i % Colors.Length], 0f, 0f);
            streak.RaycastTarget = false;
            // They begin slowly and end as a storm.
            var start = MathF.Sqrt(i / (Streaks - 1f)) * (Seconds - SecondsPerGate);
            // The root puts only about a quarter of the streaks into the first half: number 12
            // starts at 0.83 seconds, number 47 at 1.65.
            AddPassage(clip, arm.SceneObject.Name, start);
            clip.Curve<SlantedRectangle>($"{Way}/{arm.SceneObject.Name}/Light", Light, Shine(start));
        }
        clip.Curve<SlantedRectangle>("Dark", static (dark, alpha) => dark.Color = dark.Color.WithAlpha(alpha),
            new Curve(new(0f, 0f), new(Seconds * 0.6f, 0.35f), new(Seconds, 1f)));
        AddSong(flight.Fill(Middle).LargerUpright(1.6f).Fill(Song), clip);
        var timeline = new Timeline("Launch");
        timeline.Clips().Add(clip);
        flight.director = flight.SceneObject.Add<TimelinePlayer>();
        flight.director.PlayOnEnable = true;
        flight.regularTimeline.timeline = flight.firstRunTimeline.timeline = timeline;
        // The cover slides over the last gates.
        flight.regularTimeline.waitUntilTimelineTime = flight.firstRunTimeline.waitUntilTimelineTime = Seconds - 0.4f;
        // Comes last, when all is wired up; PlayOnEnable starts the timeline once the object is
        // switched on.
        flight.SceneObject.SetActive(false);
        return root;
    }

    /// <summary>In the middle of the gates, and slowly nearing.</summary>
    private static void AddSong(RectTransform place, Clip clip)
    {
        const float cover = 128f, width = 260f;
        var song = place.SceneObject.Add<LaunchedSong>();
        // Counted from the middle, the cover reaches from 98 down to -30 and the title begins at
        // -34, so a change of size here means moving the lines too.
        var art = place.Box("Cover", cover, cover, 0f, 34f);
        song.basics = place.SceneObject.Add<SelectionItemBasicHandler>();
        (song.basics.image, song.basics.assignWhitePaletteIfRequired) = (art.Shape(MenuColor.White, 5f, 3f), true);
        art.Edge(MenuColor.White, 5f, 3f);
        song.basics.title = Line("Title", -48f, 28f, 25f, MenuColor.White);
        song.artist = Line("Artist", -69f, 16f, 13f, MenuColor.Soft);
        song.difficulty = Line("Difficulty", -88f, 16f, 13f, MenuColor.Accent);
        place.SceneObject.Add<CanvasGroup>();
        clip.Curve($"{Middle}/{Song}", Channels.Alpha, Curve.EaseInOut(0f, 0f, 0.25f, 1f));
        clip.Curve($"{Middle}/{Song}", Channels.Size, Curve.Linear(0f, 0.95f, Seconds, 1.2f));

        TranslatedText Line(string name, float up, float height, float size, float color)
        {
            var line = place.Box(name, width, height, 0f, up);
            var text = line.Words(size, color, TextAlignment.Capline);
            line.Shrink(size);
            // Readable before every gate.
            line.SceneObject.Get<CustomUIText>()!.FontName = "Main_Outline";
            return text;
        }
    }

    /// <summary>A gate is a point of light far away, then all around, and gone.</summary>
    private static void AddPassage(Clip clip, string gate, float start)
    {
        const int steps = 12;
        var sizes = new CurveKey[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var way = i / (float)steps;
            // Grows by an equal factor in equal times, about 1.5 a step: 0.2 at first, 2.28
            // halfway, 26 at the end. Even steps in size would make the gate seem to rush at first
            // and then slow down.
            sizes[i] = new CurveKey(start + way * SecondsPerGate, Farthest * MathF.Pow(Nearest / Farthest, way));
        }
        clip.Curve<Transform>($"{Way}/{gate}", static (place, size) => place.LocalScale = new Vector3(size, size, 1f), new Curve(sizes));
    }

    private static Curve Shine(float start) =>
        new(new(start, 0f), new(start + SecondsPerGate * 0.3f, 1f), new(start + SecondsPerGate * 0.8f, 1f), new(start + SecondsPerGate, 0f));

    /// <summary>
    /// One number sets both brightness and alpha: 0.5 gives 1.2 in each channel at alpha 0.5, and
    /// full light gives 2.4.
    /// </summary>
    private static void Light(Graphic shape, float light) => shape.Color = new Color(2.4f * light, 2.4f * light, 2.4f * light, light);
}
