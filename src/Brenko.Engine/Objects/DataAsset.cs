namespace Brenko.Engine;

/// <summary>An object that is nothing but its stored fields: settings, songs, charts. Content and saves hold them.</summary>
public abstract class DataAsset : EngineObject;
