/*
 * Paints plain covers for songs and menu entries. Each picture starts from Night and lays simple
 * shapes over it in order, so what comes later hides what came before. Wheel and Record take the
 * colour painted so far and return it with their shape on top, and FollowMe shares Triangle with
 * the bird in SkylarkEngine.
 */
using System.Numerics;
using static Composer.Art.Brush;

namespace Composer.Art;

/// <summary>Plain pictures for what is no song of its own.</summary>
public static partial class Covers
{
    /// <summary>The wheel, and the way it turns.</summary>
    private static Vector3 FollowMe(Vector2 p)
    {
        var color = Night(p);
        color = Wheel(p, color, new Vector2(0, -0.05f), 0.58f, 0.3f);
        // With X before Y the angle is 0 straight up and grows clockwise, as in Wheel.
        var angle = MathF.Atan2(p.X, p.Y + 0.05f);
        var arc = Abs(Vector2.Distance(p, new Vector2(0, -0.05f)) - 0.83f) - 0.022f;
        color = Mix(color, Vector3.One, Fill(arc) * Step(-0.72f, -0.7f, angle) * Step(0.62f, 0.6f, angle));
        // Turns the point at 0.7 clockwise up to the top and makes it the origin. The base of the
        // arrowhead then lies 0.07 / 0.83, or about 0.08, before it, just where the arc stops at
        // 0.62.
        var tip = Turn(p - new Vector2(0, -0.05f), 0.7f) - new Vector2(0, 0.83f);
        return Mix(color, Vector3.One, Fill(Triangle(tip, new(0.1f, 0), new(-0.07f, 0.1f), new(-0.07f, -0.1f))));
    }

    /// <summary>A sheet of paper that waits.</summary>
    private static Vector3 BlankPage(Vector2 p)
    {
        var color = Night(p);
        var q = Turn(p, 0.12f);
        var sheet = Box(q, Vector2.Zero, new Vector2(0.5f, 0.66f)) - 0.02f;
        // The shadow lies 0.03 right of the sheet and 0.05 below it, and must darken the ground
        // before the sheet is painted. Max holds the distance at 0 inside, so the shadow is even
        // there.
        color *= 1 - 0.6f * Glow(Max(Box(q + new Vector2(-0.03f, 0.05f), Vector2.Zero, new Vector2(0.5f, 0.66f)), 0),
            0.08f);
        color = Mix(color, Mix(Hex(0xFFFDF6), Hex(0xC9D2E8), Step(0.6f, -0.7f, q.Y)), Fill(sheet));
        for (var staff = 0; staff < 3; staff++)
        {
            for (var line = 0; line < 5; line++)
                color = Mix(color, Hex(0x8A93B4),
                    0.6f * Line(q.Y - 0.42f + staff * 0.4f + line * 0.045f, 0.006f) * Fill(Abs(q.X) - 0.42f));
        }
        // Stretching Y by 1.4 makes the circle a flat oval; its centre at 0.332 sits on the third
        // line, 0.42 - 2 * 0.045 = 0.33.
        color = Mix(color, Blue, Fill((Turn(q - new Vector2(-0.3f, 0.332f), -0.3f) * new Vector2(1, 1.4f)).Length()
            - 0.036f));
        return Mix(color, Blue, Fill(Box(q, new Vector2(-0.27f, 0.41f), new Vector2(0.004f, 0.08f))));
    }

    /// <summary>A weight on a string, quite still over its mark.</summary>
    private static Vector3 PlumbLine(Vector2 p)
    {
        var color = Night(p);
        for (var i = 0; i < 7; i++)
            color += Blue * (0.5f - i * 0.06f)
                * Line(Vector2.Distance(p, new Vector2(0, -0.62f)) - 0.12f * (i + 1), 0.008f) * Step(0.3f, -0.6f, p.Y);
        color = Mix(color, Vector3.One, Fill(Max(Abs(p.X) - 0.006f, -0.2f - p.Y)));
        // The half-width grows from 0 at the point, -0.6, to 0.13 at -0.32; Clamp keeps it there
        // up to the flat top at -0.2.
        var bob = Max(Abs(p.X) - 0.13f * Math.Clamp((p.Y + 0.6f) / 0.28f, 0, 1), Max(p.Y + 0.2f, -0.6f - p.Y));
        var brass = Mix(Hex(0x7A4A1C), Hex(0xFFD890), Step(0.12f, -0.08f, p.X));
        return Mix(color, brass, Fill(bob)) + Red * Glow(Vector2.Distance(p, new Vector2(0, -0.62f)) - 0.008f, 0.03f);
    }

    /// <summary>A pot for each kind of note.</summary>
    private static Vector3 PaintBox(Vector2 p)
    {
        ReadOnlySpan<uint> tones = [0x2E9BFF, 0xFF3D6E, 0x35D07F, 0xFFC83D, 0xB060FF, 0xFF8A3C];
        var color = Night(p);
        color = Mix(color, Hex(0x3A2A48), Fill(Box(p, Vector2.Zero, new Vector2(0.76f, 0.52f)) - 0.06f));
        for (var i = 0; i < tones.Length; i++)
        {
            var center = new Vector2((i % 3 - 1) * 0.5f, i < 3 ? 0.26f : -0.26f);
            var rim = Vector2.Distance(p, center) - 0.2f;
            color = Mix(color, Hex(0x140E20), Fill(rim - 0.025f));
            var wet = 0.75f + 0.5f * Glow(Vector2.Distance(p, center + new Vector2(-0.07f, 0.08f)) - 0.02f, 0.05f)
                + 0.2f * (p.Y - center.Y);
            color = Mix(color, Hex(tones[i]) * wet, Fill(rim));
        }
        return color;
    }

    /// <summary>A record without a label, for songs that brought no picture.</summary>
    private static Vector3 NoCover(Vector2 p) => Record(p, Night(p), Mix(Blue, Red, Step(-0.2f, 0.2f, p.X)));

    /// <summary>A search that found nothing.</summary>
    private static Vector3 NothingFound(Vector2 p)
    {
        var color = Night(p);
        var center = new Vector2(-0.12f, 0.14f);
        // The handle begins under the lens, which is painted later and hides its round inner end.
        var handle = Segment(p, center + new Vector2(0.36f, -0.36f), new Vector2(0.62f, -0.6f)) - 0.07f;
        color = Mix(color, Hex(0xC04A6A), Fill(handle));
        var lens = Vector2.Distance(p, center);
        color = Mix(color, Hex(0x16204A) + Blue * 0.12f, Fill(lens - 0.46f));
        color = Mix(color, Hex(0xE8ECFA), Line(lens - 0.47f, 0.07f));
        return color + Vector3.One * 0.3f * Line(Vector2.Distance(p, center) - 0.36f, 0.03f, 0.01f)
            * Step(0.05f, 0.25f, p.Y - center.Y) * Step(0, -0.2f, p.X - center.X);
    }

    /// <summary>A new song: the wheel with a plus in it.</summary>
    private static Vector3 NewSong(Vector2 p)
    {
        var color = Wheel(p, Night(p), Vector2.Zero, 0.74f, 0.2f);
        var plus = Min(Box(p, Vector2.Zero, new Vector2(0.24f, 0.045f)),
            Box(p, Vector2.Zero, new Vector2(0.045f, 0.24f))) - 0.02f;
        return Mix(color, Vector3.One, Fill(plus));
    }

    private static Vector3 Night(Vector2 p) =>
        Mix(Hex(0x1E2350), Hex(0x080A1C), p.Length() * 0.75f) + Hex(0x5040A0) * 0.12f
            * MathF.Pow(Clouds(p.X * 1.5f + 4, p.Y * 1.5f, 4), 2);

    private static Vector3 Wheel(Vector2 p, Vector3 color, Vector2 center, float radius, float width)
    {
        var q = p - center;
        // The ring reaches inwards from radius: with 0.74 and a width of 0.2 it runs from 0.54 to
        // 0.74.
        var ring = Abs(q.Length() - radius + width / 2) - width / 2;
        // Twelve slots go round, and the added half centres one at the top.
        var slot = MathF.Atan2(q.X, q.Y) / MathF.PI * 6 + 0.5f;
        // The seam at the bottom gives 6 on one side and -6 on the other, both even, so that slot
        // has one colour. The bit test also works for negative odd numbers, where % would give -1.
        var tint = ((int)MathF.Floor(slot) & 1) == 0 ? Blue : Red;
        var gap = 0.5f - Abs(slot - MathF.Floor(slot) - 0.5f);
        color += tint * 0.14f * Glow(ring, 0.12f);
        return Mix(color, tint * (0.65f + 0.5f * (q.Length() / radius)), Fill(ring) * Step(0.02f, 0.035f, gap));
    }

    private static Vector3 Record(Vector2 p, Vector3 color, Vector3 label)
    {
        var distance = p.Length();
        var angle = MathF.Atan2(p.Y, p.X);
        // Abs makes each streak show on both sides of the hole, and the high powers keep it
        // narrow.
        var shine = MathF.Pow(Abs(MathF.Cos(angle - 0.8f)), 12) + 0.6f * MathF.Pow(Abs(MathF.Cos(angle + 0.9f)), 18);
        var groove = 0.85f + 0.15f * MathF.Sin(distance * 260);
        color = Mix(color, (Hex(0x14141E) + Vector3.One * 0.16f * shine) * groove, Fill(distance - 0.82f));
        color = Mix(color, label * (0.8f + 0.3f * p.Y), Fill(distance - 0.3f));
        return Mix(color, Hex(0x0A0A14), Fill(distance - 0.03f));
    }
}
