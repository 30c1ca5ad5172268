namespace Zelk.Scenes;

/// <summary>A place for one of the things that a play has brought. Without such a thing, and its picture, it is not there.</summary>
internal sealed class WonReward : Behaviour
{
    /// <summary>Counts from the newest.</summary>
    public int index;
    public SceneObject? content;
    public UnlockableItemHandler? about;

    /// <summary>Shows the thing itself.</summary>
    public SetRawImageFromRenderTexture? model;

    [NotStored] private readonly AssetScope _picture = new();
    [NotStored] private ISelectionListItem? _shown;

    protected override void OnEnable() => OnUpdate();

    protected override void OnUpdate()
    {
        var won = ZuSelectionListOverride.GetOrCreateList(WonRewards.ListName)!.items;
        var reward = won.GetElementOrDefault(won.Count - 1 - index);
        _picture.ChangeReference(reward?.DisplayTexture);
        if (reward is { DisplayTexture.IsDoneLoading: false }) reward = null;
        content.Alive()?.SetActiveIfNeeded(reward != null);
        if (_shown == reward) return;
        _shown = reward;
        if (reward == null) return;
        about.Alive()?.SetupListItem(new ItemWithContext(reward));
        if (reward is IEquipableItem { ConfigBase: { } config })
            model.Alive()?.SetSceneObjectWithUniqueKey(ContentStore.Load<SceneObject>(RewardModel.TemplateGuid), new RewardModel.Key(config));
    }

    protected override void OnDisable() => _picture.ChangeReference(null);
}
