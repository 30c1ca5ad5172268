namespace Brenko.Engine;

/// <summary>A template that code composes when it is first asked for.</summary>
internal sealed class TemplateSource(Func<SceneObject> build) : IContentSource
{
    public bool MayBe(Type type) => type == typeof(SceneObject) || typeof(Component).IsAssignableFrom(type);

    public ContentData? Read() => null;

    public void Make(ContentData? data, Action<EngineObject> announce)
    {
        SceneObject template;
        using (TemplateScope.Open()) template = build();
        announce(template);
        TemplateCheck.Run(template, build);
    }
}
