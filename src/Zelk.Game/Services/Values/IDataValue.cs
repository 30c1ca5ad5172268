namespace Zelk.Services;

/// <summary>Something stored under a key.</summary>
public interface IDataValue
{
    string? Key { get; }

    /// <summary>Returns to the default that is registered for its key.</summary>
    void ResetData();
}
