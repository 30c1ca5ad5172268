namespace Zelk.Framework;

/// <summary>The entry behind the profiles that makes another one.</summary>
public sealed class CreatePlayerProfileStoreSelectionItem : ISelectionListItem
{
    public static CreatePlayerProfileStoreSelectionItem Instance { get; } = new();

    public string Title => "Create";

    public Texture2DAssetReference? DisplayTexture => null;

    public void OnItemSubmit() => PlayerProfileStore.CreateNewProfile()?.OnItemSubmit();
}
