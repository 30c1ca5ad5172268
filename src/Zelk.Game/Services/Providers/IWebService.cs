namespace Zelk.Services;

/// <summary>Opens web pages.</summary>
public interface IWebService : IService
{
    /// <param name="preferExternal">Outside the game, where there is a choice.</param>
    void OpenURL(string url, bool preferExternal);
}
