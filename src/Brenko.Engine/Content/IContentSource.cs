namespace Brenko.Engine;

/// <summary>Where an asset comes from.</summary>
internal interface IContentSource
{
    bool MayBe(Type type);

    /// <summary>On a job: no engine object is made here.</summary>
    ContentData? Read();

    /// <summary>The GUIDs of what it refers to directly.</summary>
    IReadOnlyList<string> FindLinks() => [];

    /// <summary>On the main thread.</summary>
    /// <param name="announce">Called with the asset as soon as there is one, before it is filled.</param>
    void Make(ContentData? data, Action<EngineObject> announce);
}
