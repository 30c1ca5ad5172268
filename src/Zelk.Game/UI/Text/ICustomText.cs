namespace Zelk.UI;

/// <summary>A text of the game, in the world or on a canvas.</summary>
public interface ICustomText
{
    /// <summary>Under which its font is registered.</summary>
    string? FontName { get; }

    /// <summary>Pixels for each unit of the text, for pictures that are drawn for it.</summary>
    float SpriteResolutionScale { get; }

    CustomTextHelper Helper { get; }

    /// <summary>Lets the text build its letters again.</summary>
    void ForceVertexUpdate();
}
