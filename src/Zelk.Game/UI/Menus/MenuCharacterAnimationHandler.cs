namespace Zelk.UI;

/// <summary>
/// The figure that stands in the menus. It looks as the player has chosen it, wears what they put on it, and knows what
/// is going on around it.
/// </summary>
public sealed partial class MenuCharacterAnimationHandler : Behaviour
{
    private static readonly int StateHash = Animator.Hash("State");

    public Animator? animator;

    /// <summary>Holds the body, and the places on it where things are worn.</summary>
    public Transform? armatureScaler;

    /// <summary>Stays also outside the menus.</summary>
    public bool allowInGame;

    /// <summary>The first one stands for who has chosen none.</summary>
    public CharacterModelConfig[] characterModelConfigs = [];
    public MeshFilter? mainMesh, shadowMesh;

    [NotStored] private AnimatorCache _animator;
    [NotStored] private CharacterModelConfig? _activeModel;
    [NotStored] private MenuAssistantConfig? _currentAssistantConfig;

    /// <summary>What the animator makes of it is up to the figure.</summary>
    private enum Mood
    {
        /// <summary>The player is at home, or chooses something for it.</summary>
        Greeting = 0,
        Calm = 1,

        /// <summary>Off into a play.</summary>
        Leaving = 2,
    }

    public struct CharacterModelConfig : IEquatable<CharacterModelConfig>
    {
        public Mesh? mesh;
        public float scale;
        public Material?[]? materials;

        public readonly bool Equals(CharacterModelConfig other) => mesh == other.mesh && scale == other.scale &&
            (materials ?? []).AsSpan().SequenceEqual((other.materials ?? []).AsSpan());

        public override readonly bool Equals(object? obj) => obj is CharacterModelConfig other && Equals(other);

        public override readonly int GetHashCode() => HashCode.Combine(mesh, scale, materials?.Length);
    }

    /// <summary>Something for the figure is being looked at in an open list.</summary>
    public static bool IsBeingDressed =>
        ZuDropdownPopout.ActiveSelectedListAndItem.Item.item is UnlockableMenuAssistant or UnlockableMenuAssistantAttachment;

    public void UpdateModel()
    {
        if (UpdateModelInternal()) UpdateAttachmentTransform();
    }

    protected override void OnCreated() => GameState.OnAnyStateChanged += StateChanged;

    protected override void OnDestroy() => GameState.OnAnyStateChanged -= StateChanged;

    protected override void OnEnable()
    {
        _animator = new AnimatorCache(animator);
        UpdateCharacterState();
        UpdateModel();
    }

    protected override void OnUpdate()
    {
        UpdateModel();
        UpdateCharacterState();
    }

    private void StateChanged(GameState state)
    {
        if (!allowInGame)
        {
            var isInMenus = GameStates.WorldMenu.IsActive();
            if (!isInMenus || !IsActiveAndEnabled)
            {
                SceneObject.SetActiveIfNeeded(isInMenus);
                return;
            }
        }
        UpdateCharacterState();
    }

    private void UpdateCharacterState()
    {
        var mood = GameStates.LaunchToGameTransition.IsActive() ? Mood.Leaving
            : GameStates.MainMenu.IsActive() || IsBeingDressed ? Mood.Greeting : Mood.Calm;
        _animator.SetIntegerIfNeeded(StateHash, (int)mood);
    }

    /// <returns>Whether it looks different now.</returns>
    private bool UpdateModelInternal()
    {
        if (ItemSystem.Instance is not { } items) return false;
        const int profile = 0;
        _currentAssistantConfig = items.MenuAssistants.GetEquippedOrDefault(profile, null);
        var hasChanged = UpdateAttachment(items.MenuAssistantAttachments.GetEquippedOrDefault(profile, null));
        var model = _currentAssistantConfig?.config ?? characterModelConfigs.GetElementOrDefault(0);
        if (_activeModel is { } active && active.Equals(model)) return hasChanged;
        _activeModel = model;
        if (armatureScaler.IsAlive()) armatureScaler.LocalScale = new Vector3(model.scale);
        if (shadowMesh.IsAlive()) shadowMesh.SharedMesh = model.mesh;
        if (!mainMesh.IsAlive()) return true;
        mainMesh.SharedMesh = model.mesh;
        if (mainMesh.Get<MeshRenderer>() is { } renderer) renderer.SharedMaterials = [.. model.materials ?? []];
        return true;
    }
}
