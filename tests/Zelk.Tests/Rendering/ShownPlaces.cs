/*
 * Collects where the texts, shapes and numbers of a play end up in the window and reports what is
 * cut off or lies over something else. The Add methods find the parts below a transform, and each
 * passes a local rectangle with a function that maps its points to the window. The private Add
 * cuts the rectangle into pieces and stores them in one set, which FindFaults reads. Parts of the
 * HUD go through Project, which repeats the bending of the dome, so Radius and the two curves must
 * match the shader.
 */
using Zelk.Tests.Gameplay;
using Zelk.UI;

namespace Zelk.Tests.Rendering;

/// <summary>Where the things that a play shows lie in the window, each a rectangle in pixels from the lower left corner.</summary>
internal sealed class ShownPlaces
{
    /// <summary>More than any song brings.</summary>
    private const int ScoreFigures = 6, ComboFigures = 4, MultiplierFigures = 1;

    /// <summary>
    /// Compared by value, so pieces that round to the same pixels under the same name are kept
    /// once.
    /// </summary>
    private readonly HashSet<(string Group, string Name, Rect Place)> _all = [];
    private readonly Camera _camera = MainCamera.MainCameraObject!;
    /// <summary>
    /// Camera and HUD are taken when the object is made, so a play with a HUD must be running by
    /// then.
    /// </summary>
    private readonly DomeHud _hud = SongRun.Play.Hud!;

    /// <summary>
    /// Each child of the display becomes a group of its own, and parts within one group may
    /// overlap.
    /// </summary>
    public void AddDisplay()
    {
        var display = _hud.warpTransform!.FindChild("View")!.FindChild("Display")!;
        for (var i = 0; i < display.ChildCount; i++) AddDisplay(display.GetChild(i).Name, display.GetChild(i));
    }

    /// <summary>What stands on a flat canvas, whose units are pixels.</summary>
    public void AddCanvas(string group, Transform root)
    {
        foreach (var text in Below<CustomUIText>(root))
            Add(group, text.Text, TextRect(text), p => text.Transform.PointToWorld(p));
        foreach (var shape in Below<SlantedRectangle>(root))
            Add(group, shape.SceneObject.Name, shape.RectTransform.Rect, p => shape.Transform.PointToWorld(p));
    }

    public void AddWorld(string group, CustomText text) =>
        Add(group, text.Text, TextRect(text), p => _camera.WorldToScreen(text.Transform.PointToWorld(p)));

    /// <summary>
    /// Works only while it is being enumerated, so everything must be added before that.
    /// </summary>
    public IEnumerable<string> FindFaults()
    {
        const float Touching = 1f;
        var window = new Rect(0f, 0f, Window.Width, Window.Height);
        foreach (var (group, name, place) in _all)
            if (place.xMin < 0f || place.yMin < 0f || place.xMax > window.width || place.yMax > window.height)
                yield return $"{group}, {name}: cut off at {place}";
        foreach (var a in _all)
            foreach (var b in _all)
            {
                // Skips pairs within a group and takes two groups in one order only: "A" against
                // "B" is compared, "B" against "A" is not.
                if (string.CompareOrdinal(a.Group, b.Group) >= 0) continue;
                var shared = a.Place.Intersect(b.Place);
                // Both sides must exceed a pixel, so a strip 40 wide and 1 high passes. Places are
                // rounded to pixels, which can make neighbours seem to touch.
                if (shared.width > Touching && shared.height > Touching)
                    yield return $"{a.Group}, {a.Name} lies over {b.Group}, {b.Name} at {shared}";
            }
    }

    private void AddDisplay(string group, Transform root)
    {
        if (!root.SceneObject.ActiveInHierarchy) return;
        foreach (var text in Below<CustomText>(root))
            if (text.Get<AccuracyLogType>() is { } type) AddJudgement(group, text, type);
            else Add(group, text.Text, TextRect(text), p => Project(text.Transform, p));
        foreach (var shape in Below<SpriteMesh>(root))
            Add(group, shape.SceneObject.Name, ((RectTransform)shape.Transform).Rect, p => Project(shape.Transform, p));
        foreach (var number in Below<TextNumber>(root))
        {
            // The room is that of the largest number expected, not of the figures shown now, so an
            // overlap is found before the score has grown.
            var (box, figures) = ((RectTransform)number.Transform.Parent!, number == _hud.number ? ScoreFigures
                : number == _hud.streak ? ComboFigures : MultiplierFigures);
            // The box is as wide as eight figures. In a box from 0 to 800 a score of six takes
            // 600; aligned to the right it starts at 200, otherwise at 0.
            var width = box.Rect.width * figures / 8f;
            var room = box.Rect with { x = number.rightAligned ? box.Rect.xMax - width : box.Rect.xMin, width = width };
            Add(group, number.Transform.Parent!.Name, room, p => Project(box, p));
        }
    }

    /// <summary>As many lines as rise over each other before they have faded; the last one goes half a line further.</summary>
    private void AddJudgement(string group, CustomText text, AccuracyLogType type)
    {
        const float LineHeight = 30f;
        // Only the log that the HUD uses for this accuracy counts; others of the same type are
        // passed over.
        if (_hud.GetLogType(type.AccuracyType) != type) return;
        var (place, count) = (_hud.GetValue("JudgementPlacement"), _hud.GetValue("JudgementLogCount"));
        // A count of 0 leaves the number of lines to the placement.
        if (count == 0) count = place switch { 1 or 2 => 3, 5 => 2, _ => 1 };
        var room = TextRect(text);
        // The room grows upwards from the text: three lines add 30 * 2.5 = 75, a single one adds
        // 15.
        room.height += LineHeight * (count - 0.5f);
        Add(group, text.Text, room, p => Project(text.Transform, p));
    }

    private static List<T> Below<T>(Transform root) where T : Component
    {
        var found = new List<T>();
        root.SceneObject.GetAllInDescendants(found);
        // Drops behaviours that are switched off; components that are not behaviours have no such
        // switch and stay.
        return found.FindAll(static c => c is not Behaviour { Enabled: false });
    }

    /// <summary>Around the capitals and figures.</summary>
    private static Rect TextRect(SdfText text)
    {
        // Share of the point size taken as the height above the baseline. What hangs below the
        // baseline is left out.
        const float CapHeight = 0.72f;
        var info = text.TextInfo;
        var rect = default(Rect?);
        for (var i = 0; i < info.CharacterCount; i++)
        {
            ref var c = ref info.characterInfo[i];
            // Spaces would widen the rectangle without showing anything.
            if (char.IsWhiteSpace((char)c.character)) continue;
            var letter = Rect.MinMax(c.origin, c.baseline, c.xAdvance, c.baseline + c.pointSize * CapHeight);
            rect = rect is { } r ? Rect.MinMax(MathF.Min(r.xMin, letter.xMin), MathF.Min(r.yMin, letter.yMin),
                MathF.Max(r.xMax, letter.xMax), MathF.Max(r.yMax, letter.yMax)) : letter;
        }
        // Text without a visible character gives an empty rectangle, which Add leaves out.
        return rect ?? default;
    }

    /// <summary>In pieces from left to right, since things are bent.</summary>
    private void Add(string group, string name, Rect rect, Func<Vector3, Vector3> toWindow)
    {
        const int Pieces = 12;
        if (rect.width <= 0f) return;
        for (var i = 0; i < Pieces; i++)
        {
            // Starts inside out, so the first corner sets both ends.
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (var corner = 0; corner < 4; corner++)
            {
                // The low bit of corner picks left or right, the high bit bottom or top. With x =
                // 0 and width 120, piece 3 runs from 30 to 40.
                var (x, y) = (rect.x + rect.width * (i + (corner & 1)) / Pieces, rect.y + rect.height * (corner >> 1));
                var at = toWindow(new Vector3(x, y, 0f));
                (min, max) = (Vector2.Min(min, new Vector2(at.X, at.Y)), Vector2.Max(max, new Vector2(at.X, at.Y)));
            }
            // The upright box around the four mapped corners. Narrow pieces keep it close to a
            // bent shape, where a single box would cover much empty room.
            _all.Add((group, name, Rect.MinMax(MathF.Round(min.X), MathF.Round(min.Y), MathF.Round(max.X), MathF.Round(max.Y))));
        }
    }

    private Vector3 Project(Transform from, Vector3 point)
    {
        var dome = _hud.warpTransform!;
        // The bend is defined in the dome's space, so the point goes from its own space through
        // the world into the dome, is bent there, and goes back through the world to the window.
        return _camera.WorldToScreen(dome.PointToWorld(Bend(dome.PointToLocal(from.PointToWorld(point)))));
    }

    private Vector3 Bend(Vector3 at) => _hud.LayoutsUsingCylinder.Contains(_hud.HudLayout) ? OnCylinder(at) : OnSphere(at);

    // As the shader does it.
    private const float Radius = 1100f;

    /// <summary>
    /// X is taken as a length along the arc, so X / Radius is an angle in radians. X = 550 gives
    /// 0.5 and lands at about 527 with a depth of -135; Y is unchanged, and the middle stays where
    /// it is.
    /// </summary>
    private static Vector3 OnCylinder(Vector3 at) =>
        new(MathF.Sin(at.X / Radius) * Radius, at.Y, (MathF.Cos(at.X / Radius) - 1f) * Radius + at.Z);

    /// <summary>
    /// Bends both ways: Y = 550 also lands at about 527 and -135, where the cylinder would leave
    /// it. Z lengthens the radius, and taking Radius off at the end keeps the middle at the origin.
    /// </summary>
    private static Vector3 OnSphere(Vector3 at)
    {
        var (x, y) = (at.X / Radius, at.Y / Radius);
        return new Vector3(MathF.Sin(x) * MathF.Cos(y), MathF.Sin(y), MathF.Cos(x) * MathF.Cos(y)) * (Radius + at.Z) -
            new Vector3(0f, 0f, Radius);
    }
}
