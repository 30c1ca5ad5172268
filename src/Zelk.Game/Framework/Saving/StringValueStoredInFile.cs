namespace Zelk.Framework;

public class StringValueStoredInFile : DataValueStoredInFile, IStringValue
{
    /// <summary>None is not the same as an empty text: only one of them was ever set.</summary>
    public string? val;

    public string? Value
    {
        get => val;
        set
        {
            if (val == value) return;
            val = value;
            SignalChange();
        }
    }

    public override bool IsDefault => val == PlayerValueDefaults.GetDefaultString(key);

    public override void ResetData() => Value = PlayerValueDefaults.GetDefaultString(key);

    public override void CopyFrom(DataValueStoredInFile other) => Value = ((StringValueStoredInFile)other).val;
}
