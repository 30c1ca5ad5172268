namespace Zelk.Scenes;

/// <summary>Between the menus and a play: gates of light rush past, ever faster.</summary>
internal static class LaunchFlight
{
    public static readonly string Guid = ContentGuid.Of("Launch flight");

    private const int Gates = 9;
    private const float Seconds = 2.5f, SecondsPerGate = 0.85f, Size = 64f, Nearest = 26f;

    private static readonly float[] Colors = [MenuColor.Accent, MenuColor.Alarm, MenuColor.White];

    public static void Register() => ContentStore.AddTemplate("menus", "Launch flight", Guid, Build);

    private static SceneObject Build()
    {
        var root = new SceneObject("Launch flight");
        var canvas = MenuParts.MenuCanvas("Launch canvas", root.Transform);
        var flight = canvas.Fill("Flight").SceneObject.Add<LaunchToGameTransitionTimeline>();
        flight.SceneObject.Add<CanvasGroup>().BlocksRaycasts = false;
        var dark = flight.Fill("Dark").Shape(MenuColor.Deep, 0f, 0f);
        dark.Color = dark.Color.WithAlpha(0f);

        var clip = new Clip("Gates");
        for (var i = 0; i < Gates; i++)
        {
            var gate = flight.Box($"Gate {i}", Size, Size).SceneObject.Add<RoundedPolygon>();
            (gate.Sides, gate.CornerRadius, gate.InnerRadius, gate.InnerRadiusFillAmount) = (6f, 3f, 0.9f, 0f);
            (gate.ColorIndex, gate.RaycastTarget) = (Colors[i % Colors.Length], false);
            AddPassage(clip, gate.SceneObject.Name, i * (Seconds - SecondsPerGate) / (Gates - 1));
        }
        clip.Curve<SlantedRectangle>("Dark", static (dark, alpha) => dark.Color = dark.Color.WithAlpha(alpha),
            new Curve(new(0f, 0f), new(Seconds * 0.6f, 0.35f), new(Seconds, 1f)));
        var timeline = new Timeline("Launch");
        timeline.Clips().Add(clip);
        flight.director = flight.SceneObject.Add<TimelinePlayer>();
        flight.director.PlayOnEnable = true;
        flight.regularTimeline.timeline = flight.firstRunTimeline.timeline = timeline;
        flight.SceneObject.SetActive(false);
        return root;
    }

    /// <summary>A gate is a point of light far away, then all around, and gone.</summary>
    private static void AddPassage(Clip clip, string gate, float start)
    {
        const int steps = 8;
        var sizes = new CurveKey[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var way = i / (float)steps;
            sizes[i] = new CurveKey(start + way * SecondsPerGate, 0.1f / (1f - way * (1f - 0.1f / Nearest)));
        }
        clip.Curve<Transform>(gate, static (place, size) => place.LocalScale = new Vector3(size, size, 1f), new Curve(sizes));
        clip.Curve<RoundedPolygon>(gate, static (shape, light) => shape.Color = new Color(2.4f * light, 2.4f * light, 2.4f * light, light),
            new Curve(new(start, 0f), new(start + SecondsPerGate * 0.5f, 1f), new(start + SecondsPerGate, 0f)));
    }
}
