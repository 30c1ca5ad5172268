namespace Zelk.Rendering;

/// <summary>Gives something a colour of the notes, again whenever that colour changes.</summary>
public abstract class ColourFollower : Component
{
    public NoteColorType noteColorType;

    /// <summary>Of the player to whose part of the scene the object belongs.</summary>
    protected int ColorProfile =>
        SceneObject.FindInAncestors<PlayStateContainer>()?.PlayState?.Settings.ColorProfile ?? 0;

    protected GameplayColorBlend? Blend => GameplayColorBlend.ColorBlendForNoteColorType(noteColorType, ColorProfile);

    protected abstract void ApplyColor(GameplayColorBlend blend);

    protected override void OnCreated()
    {
        GameplayColorBlender.OnNoteColorChanged += HandleOnNoteColorChanged;
        Apply();
    }

    protected override void OnDestroy() => GameplayColorBlender.OnNoteColorChanged -= HandleOnNoteColorChanged;

    protected void Apply()
    {
        if (Blend is { } blend) ApplyColor(blend);
    }

    private void HandleOnNoteColorChanged(NoteColorType type, int profile)
    {
        if (type == noteColorType) Apply();
    }
}
