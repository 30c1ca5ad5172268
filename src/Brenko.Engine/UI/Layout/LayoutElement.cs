/*
 * Stores sizes set by hand for layout to read, and marks the rectangle for a new layout when one
 * of them changes. A group above also reads IgnoreLayout and, while this component is active,
 * leaves the object out of its line.
 */
namespace Brenko.Engine;

/// <summary>Sizes given by hand. What is -1 is left to the other components of the object.</summary>
public sealed class LayoutElement : UIBehaviour, ILayoutElement, ILayoutIgnorer
{
    [Stored] private bool _ignoreLayout;
    [Stored] private float _minWidth = -1f, _minHeight = -1f;
    [Stored] private float _preferredWidth = -1f, _preferredHeight = -1f;
    [Stored] private float _flexibleWidth = -1f, _flexibleHeight = -1f;
    /// <summary>
    /// Above the 0 of images and layout groups, so sizes given here win over theirs unless this is
    /// lowered.
    /// </summary>
    [Stored] private int _layoutPriority = 1;

    public bool IgnoreLayout
    {
        get => _ignoreLayout;
        set
        {
            if (_ignoreLayout == value) return;
            _ignoreLayout = value;
            MarkDirty();
        }
    }

    public float MinWidth { get => _minWidth; set => Set(ref _minWidth, value); }
    public float MinHeight { get => _minHeight; set => Set(ref _minHeight, value); }
    public float PreferredWidth { get => _preferredWidth; set => Set(ref _preferredWidth, value); }
    public float PreferredHeight { get => _preferredHeight; set => Set(ref _preferredHeight, value); }
    public float FlexibleWidth { get => _flexibleWidth; set => Set(ref _flexibleWidth, value); }
    public float FlexibleHeight { get => _flexibleHeight; set => Set(ref _flexibleHeight, value); }

    public int LayoutPriority
    {
        get => _layoutPriority;
        set
        {
            if (_layoutPriority == value) return;
            _layoutPriority = value;
            MarkDirty();
        }
    }

    protected internal override void OnEnable() => MarkDirty();

    protected internal override void OnDisable() => MarkDirty();

    protected internal override void OnAnimated() => MarkDirty();

    /// <summary>
    /// Shared by the six sizes. An equal value marks nothing; others are stored unclamped, so -1
    /// can be set again to withdraw a wish.
    /// </summary>
    private void Set(ref float field, float value)
    {
        if (field == value) return;
        field = value;
        MarkDirty();
    }

    private void MarkDirty()
    {
        // Asks only whether the object is in a scene, not whether the component is enabled,
        // because OnDisable must get its mark through too.
        if (SceneObject.IsInScene) LayoutRebuilder.MarkForRebuild(RectTransform);
    }
}
