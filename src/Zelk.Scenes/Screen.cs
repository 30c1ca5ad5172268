namespace Zelk.Scenes;

/// <param name="Build">Composes its template, once, when the game starts.</param>
internal sealed record Screen(string Name, Func<SceneObject> Build)
{
    public string Guid => ContentGuid.Of(Name);
}
