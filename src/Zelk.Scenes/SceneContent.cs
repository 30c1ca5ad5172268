namespace Zelk.Scenes;

/// <summary>Tells the content store of everything that is composed in code.</summary>
public static class SceneContent
{
    /// <summary>Once, before the game looks for its content.</summary>
    public static void Register()
    {
    }
}
