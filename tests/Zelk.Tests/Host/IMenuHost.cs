namespace Zelk.Tests;

/// <summary>Menus that a test can use as a player would.</summary>
public interface IMenuHost
{
    TestHost Host { get; }

    /// <summary>Until nothing moves and input counts again.</summary>
    void Settle();
}
