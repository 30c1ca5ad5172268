/*
 * Evaluates colour and opacity from two separate key lists: ColorAt supplies red, green and blue,
 * then AlphaAt's result replaces the alpha. Both walk their list to the first key that is not
 * earlier than the time, so keys must stand in ascending time. An empty list counts as white or as
 * fully opaque.
 */
namespace Brenko.Engine;

/// <summary>Colours and opacities at places from 0 to 1, blended or in steps.</summary>
public sealed class Gradient
{
    public enum Mode { Blend, Fixed }

    public struct ColorKey(Color color, float time)
    {
        public Color color = color;
        public float time = time;
    }

    public struct AlphaKey(float alpha, float time)
    {
        public float alpha = alpha;
        public float time = time;
    }

    public List<ColorKey> colorKeys = [];
    public List<AlphaKey> alphaKeys = [];
    public Mode mode;

    public Gradient() { }

    public Gradient(Color from, Color to)
    {
        colorKeys.Add(new ColorKey(from, 0f));
        colorKeys.Add(new ColorKey(to, 1f));
        alphaKeys.Add(new AlphaKey(from.a, 0f));
        alphaKeys.Add(new AlphaKey(to.a, 1f));
    }

    public Color Evaluate(float time) => ColorAt(time).WithAlpha(AlphaAt(time));

    private Color ColorAt(float time)
    {
        if (colorKeys.Count == 0) return Color.White;
        for (var i = 0; i < colorKeys.Count; i++)
        {
            if (time > colorKeys[i].time) continue;
            // In Fixed mode a key rules the stretch that ends at it, not the one after: with keys
            // at 0.5 and 1, a time of 0.7 takes the key at 1.
            if (i == 0 || mode == Mode.Fixed) return colorKeys[i].color;
            var before = colorKeys[i - 1];
            return Color.Lerp(before.color, colorKeys[i].color, Numbers.InverseLerp(before.time, colorKeys[i].time, time));
        }
        return colorKeys[^1].color;
    }

    private float AlphaAt(float time)
    {
        if (alphaKeys.Count == 0) return 1f;
        for (var i = 0; i < alphaKeys.Count; i++)
        {
            if (time > alphaKeys[i].time) continue;
            if (i == 0 || mode == Mode.Fixed) return alphaKeys[i].alpha;
            var before = alphaKeys[i - 1];
            return Numbers.Lerp(before.alpha, alphaKeys[i].alpha, Numbers.InverseLerp(before.time, alphaKeys[i].time, time));
        }
        return alphaKeys[^1].alpha;
    }
}
