namespace Brenko.Engine;

/// <summary>A part of a text that leads somewhere.</summary>
public readonly record struct LinkInfo(string Id, int FirstCharacterIndex, int CharacterCount);
