/*
 * Tells a FadeGroupHandler above it whether its setting was just changed. OnCreated gives the
 * setting a backing and a canvas group, OnEnable registers with the handler and OnDisable leaves
 * it. The handler calls CheckForChange in each update, then reads DidChangeRecently to decide what
 * stays visible.
 */
namespace Zelk.UI;

/// <summary>Keeps the setting beside it visible while the player changes it and all else fades.</summary>
public sealed class FadeOptionListener : Behaviour
{
    private const float RecentSeconds = 0.5f, BackingRadius = 8f;

    [NotStored] public CanvasGroup? canvasGroup;

    [NotStored] private FadeGroupHandler? _currentParentHandler;
    [NotStored] private ZuNavigableOptionMultiChoice? option;
    [NotStored] private int? currentValue;
    /// <summary>
    /// Minus infinity makes the time since the last change infinite, so nothing counts as recent
    /// before a first change.
    /// </summary>
    [NotStored] private float changedTime = float.NegativeInfinity;

    public bool DidChangeRecently => Clock.UnscaledTime - changedTime < RecentSeconds;

    internal void CheckForChange()
    {
        if (option == null) return;
        // The first look after enabling just stores the index, so opening the page is no change.
        currentValue ??= option.TargetIndex;
        // A drag renews the time even while the value stands still.
        if (Utils.UpdateValue(ref currentValue, option.TargetIndex) || option.IsBeingDragged) changedTime = Clock.UnscaledTime;
    }

    protected override void OnCreated()
    {
        option = SceneObject.Get<ZuNavigableOptionMultiChoice>();
        if (option == null) return;
        AddBacking();
        canvasGroup = SceneObject.GetOrAdd<CanvasGroup>();
        // Otherwise the fading main group would dim this setting too.
        canvasGroup.IgnoreParentGroups = true;
    }

    protected override void OnEnable()
    {
        (currentValue, changedTime) = (null, float.NegativeInfinity);
        _currentParentHandler = canvasGroup.IsAlive() ? SceneObject.FindInAncestors<FadeGroupHandler>() : null;
        _currentParentHandler?.RegisterListener(this);
    }

    protected override void OnDisable()
    {
        _currentParentHandler.Alive()?.UnregisterListener(this);
        _currentParentHandler = null;
    }

    /// <summary>The setting stands before a moving picture then.</summary>
    private void AddBacking()
    {
        var backing = new SceneObject("FadeOptionBacking", Transform, typeof(RectTransform)) { Layer = SceneObject.Layer, HideFlags = HideFlags.DontSave };
        backing.RectTransform!.Stretch();
        var shape = backing.Add<SlantedRectangle>();
        (shape.Radius, shape.Color, shape.RaycastTarget) = (BackingRadius, Color.White.WithAlpha(0.6f), false);
        backing.Add<LayoutElement>().IgnoreLayout = true;
        backing.Transform.SiblingIndex = 0;
    }
}
