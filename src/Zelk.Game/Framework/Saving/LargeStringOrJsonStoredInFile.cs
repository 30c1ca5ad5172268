namespace Zelk.Framework;

public sealed class LargeStringOrJsonStoredInFile : StringValueStoredInFile, ILargeStringOrJson
{
    public override void ResetData() => Value = "";
}
