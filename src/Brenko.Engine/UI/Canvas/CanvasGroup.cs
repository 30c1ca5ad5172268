namespace Brenko.Engine;

/// <summary>Fades everything below it as one, and decides whether it can be used and whether pointers pass through.</summary>
public sealed class CanvasGroup : UIBehaviour
{
    [Stored] private float _alpha = 1f;
    [Stored] private bool _interactable = true;
    [Stored] private bool _ignoreParentGroups;

    /// <summary>Multiplies that of the groups above it. Writing it rebuilds no mesh.</summary>
    public float Alpha { get => _alpha; set => _alpha = Numbers.Clamp01(value); }

    public bool Interactable
    {
        get => _interactable;
        set
        {
            if (_interactable == value) return;
            _interactable = value;
            TellSelectables();
        }
    }

    /// <summary>Pointers hit what is below the group. Off, they go through to what lies behind.</summary>
    [field: Stored] public bool BlocksRaycasts { get; set; } = true;

    public bool IgnoreParentGroups
    {
        get => _ignoreParentGroups;
        set
        {
            if (_ignoreParentGroups == value) return;
            _ignoreParentGroups = value;
            TellSelectables();
        }
    }

    private CanvasGroup? Above => _ignoreParentGroups ? null : FindAbove(Transform.Parent);

    /// <summary>The nearest enabled group of the object or above it.</summary>
    public static CanvasGroup? FindAbove(Transform? at)
    {
        for (; at is not null; at = at.Parent)
            if (at.SceneObject.Get<CanvasGroup>() is { IsActiveAndEnabled: true } group) return group;
        return null;
    }

    /// <summary>The product of the alphas from here up.</summary>
    public float GetInheritedAlpha() => _alpha * (Above?.GetInheritedAlpha() ?? 1f);

    public bool AllowsInteraction() => _interactable && (Above?.AllowsInteraction() ?? true);

    internal bool LetsPointersHit() => BlocksRaycasts && (Above?.LetsPointersHit() ?? true);

    protected internal override void OnEnable()
    {
        Canvas.MarkOrderChanged();
        TellSelectables();
    }

    protected internal override void OnDisable()
    {
        Canvas.MarkOrderChanged();
        TellSelectables();
    }

    private void TellSelectables()
    {
        if (!SceneObject.ActiveInHierarchy) return;
        Tell(Transform);

        static void Tell(Transform at)
        {
            for (var i = 0; i < at.SceneObject.Components.Count; i++)
                if (at.SceneObject.Components[i] is Selectable selectable) selectable.OnGroupChanged();
            for (var i = 0; i < at.ChildCount; i++) Tell(at.GetChild(i));
        }
    }
}
