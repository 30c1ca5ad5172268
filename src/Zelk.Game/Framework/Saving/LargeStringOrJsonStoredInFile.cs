namespace Zelk.Framework;

public sealed class LargeStringOrJsonStoredInFile : StringValueStoredInFile, ILargeStringOrJson
{
    /// <summary>Whoever asks for one makes an empty one: it must not take the place of another device's.</summary>
    public override bool IsDefault => val.IsNullOrEmpty();

    public override void ResetData() => Value = "";
}
