namespace Brenko.Engine;

/// <summary>Has a say in how a text is built, wherever it stands.</summary>
public abstract class TextHooks
{
    public virtual void Awake() { }

    /// <summary>The text was enabled or disabled.</summary>
    public virtual void EnabledChanged() { }

    /// <summary>The canvas has brought the text up to date.</summary>
    public virtual void Rebuilt() { }

    /// <summary>What letters without a tag carry instead of their colour.</summary>
    public virtual Color32 GetLetterColor(Color32 color) => color;

    public virtual void PreGenerateTextMesh() { }

    public virtual void TextMeshGenerated() { }

    /// <summary>May change a letter's corners before they go into the mesh: lower left, upper left, upper right, lower right.</summary>
    public virtual void FillCharacterVertexBuffers(Span<UiVertex> quad) { }

    /// <inheritdoc cref="FillCharacterVertexBuffers"/>
    public virtual void FillSpriteVertexBuffers(TextInfo info, int index, Span<UiVertex> quad) { }
}
