namespace Zelk.UI;

/// <summary>Part of an object in the shared texture that does not move by itself, and tells when it has to be drawn anew.</summary>
public interface IRedrawnWhenChanged
{
    /// <returns>Whether it looks different since the last call.</returns>
    bool TakeChange();
}
