namespace Zelk.UI;

/// <summary>Marks the song that the button speaks of.</summary>
public sealed class FavouriteButton : Behaviour
{
    protected override void OnCreated() => SceneObject.Get<ZuNavigableButton>()?.Clicked.Add(Toggle);

    private void Toggle() => GlobalUIMethods.ToggleFavourite(SceneObject);
}
