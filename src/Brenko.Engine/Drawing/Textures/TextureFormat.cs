namespace Brenko.Engine;

public enum TextureFormat
{
    /// <summary>Colours as a screen shows them, in four bytes; shaders read light.</summary>
    Color,

    /// <summary>Four bytes of data, read as they are.</summary>
    Data,

    /// <summary>One byte of data, read as it is.</summary>
    Single,
    R16F,
    Rg16F,
    Rg32F,
    R11G11B10F,
    Rgba16F,
}
