namespace Zelk.Services;

/// <summary>The platform has put something of its own over the game, and keys go there now.</summary>
public delegate void ProviderTookGameFocus(IProvider provider);
