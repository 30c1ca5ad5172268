/*
 * Keeps an int under a key whose default PlayerValueDefaults knows. Resetting and copying go
 * through the setter, so they signal a change only when the number differs.
 */
namespace Zelk.Framework;

public class IntValueStoredInFile : DataValueStoredInFile, IIntValue
{
    public int val;

    public int Value
    {
        get => val;
        set
        {
            if (Utils.UpdateValue(ref val, value)) SignalChange();
        }
    }

    public override bool IsDefault => val == PlayerValueDefaults.GetDefaultInt(key);

    /// <summary>
    /// The key must be set first, since the default depends on it.
    /// </summary>
    public override void ResetData() => Value = PlayerValueDefaults.GetDefaultInt(key);

    public override void CopyFrom(DataValueStoredInFile other) => Value = ((IntValueStoredInFile)other).val;
}
