/*
 * Looks up its text and transform on first use and keeps them, so that placing it each frame needs
 * no search.
 */
namespace Zelk.Editor;

/// <summary>One label of a <see cref="DetailedTimelineTextBar"/>.</summary>
public sealed class DetailedTimelineText : Behaviour
{
    private SdfText? _text;
    private RectTransform? _rectTransform;

    public SdfText Text => _text ??= SceneObject.FindInDescendants<SdfText>(inactiveToo: true)!;

    public RectTransform RectTransform => _rectTransform ??= (RectTransform)Transform;
}
