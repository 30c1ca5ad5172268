namespace Zelk.Services;

/// <summary>How a sign-in went.</summary>
public readonly record struct PSMLoginResult(bool success, string? idOrToken, string? displayName, string? result);
