namespace Zelk.Framework;

/// <summary>Why an asset could not be loaded.</summary>
public enum HandleFailState
{
    None = 0,

    /// <summary>The folder that holds it could not be opened.</summary>
    Bundle = 1,
    AssetNotFound = 2,

    /// <summary>Nobody has said which asset.</summary>
    NothingToLoad = 3,
}
