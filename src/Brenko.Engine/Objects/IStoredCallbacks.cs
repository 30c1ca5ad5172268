namespace Brenko.Engine;

/// <summary>
/// Told when its stored fields are about to be written, and when they have just been read. Assets may implement it, and
/// so may every value inside them.
/// </summary>
public interface IStoredCallbacks
{
    void OnBeforeSerialize();

    void OnAfterDeserialize();
}
