/*
 * Registers the Spark, Flash and Miss gradients as content assets, each under a fixed identifier.
 * Register gives Add a name, a start for the fade and a list of colour types with times. Add hands
 * the content store a factory, and that factory calls Make to build the gradient object.
 */
using static Zelk.Rendering.GameplayColorType;

namespace Zelk.Scenes;

/// <summary>Through which of the player's colours the particles of effects go.</summary>
internal static class ParticleGradients
{
    public const string SparkGuid = "9ad1e475000000000000000000000001";
    public const string MissGuid = "9ad1e475000000000000000000000003";
    public const string FlashGuid = "9ad1e475000000000000000000000002";

    public static void Register()
    {
        Add("Spark", SparkGuid, 0.6f, (ParticleGradientColor0, 0f), (ParticleGradientColor1, 0.2f),
            (ParticleGradientColor3, 0.6f), (ParticleGradientColor4, 1f));
        Add("Flash", FlashGuid, 0f, (ParticleGradientColor1, 0f), (ParticleGradientColor2, 0.3f),
            (ParticleGradientColor3, 1f));
        Add("Miss", MissGuid, 0f, (NoteInvalid, 0f), (NoteInvalid, 1f));
    }

    private static void Add(string name, string guid, float fadeFrom, params (GameplayColorType, float)[] colors) =>
        ContentStore.AddAsset("play", "Gradients/" + name, guid, () => Make(colors, fadeFrom));

    /// <param name="fadeFrom">Up to then it is opaque.</param>
    private static GameplayColorGradient Make((GameplayColorType Color, float Time)[] colors, float fadeFrom)
    {
        var gradient = DataAsset.Create<GameplayColorGradient>();
        // Colour types and colour keys are filled from the same array, so index n in one belongs
        // to index n in the other. The keys carry only the times: Spark has four, at 0, 0.2, 0.6
        // and 1.
        gradient.colorsToUse = Array.ConvertAll(colors, static c => c.Color);
        gradient.baseGradient = new Gradient { alphaKeys = [new(1f, fadeFrom), new(0f, 1f)] };
        foreach (var (_, time) in colors) gradient.baseGradient.colorKeys.Add(new(Color.White, time));
        return gradient;
    }
}
