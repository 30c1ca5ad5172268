namespace Zelk.Framework;

/// <summary>Puts a copy of a template below itself when it is first enabled.</summary>
public sealed class LoadTemplateOnStart : Behaviour
{
    public SceneObject? templateToLoad;

    /// <summary>Its own object without one.</summary>
    public Transform? inContainer;

    /// <summary>The copy is what the scroll view around it scrolls.</summary>
    public bool hookupAsScrollRectContent;

    private SceneObject? _loadedTemplate;

    protected override void OnEnable()
    {
        if (!templateToLoad.IsAlive() || _loadedTemplate.IsAlive()) return;
        var container = inContainer.Alive() ?? Transform;
        _loadedTemplate = SceneObject.Instantiate(templateToLoad, container);
        if (hookupAsScrollRectContent && container.SceneObject.FindInAncestors<CustomScrollRect>() is { } scrollRect)
            scrollRect.content = _loadedTemplate.RectTransform;
    }
}
