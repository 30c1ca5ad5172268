namespace Zelk.Services;

/// <summary>Knows the language that the player has chosen for the platform.</summary>
public interface ILocaleService : IService
{
    SupportedLanguage CurrentLanguage { get; }
}
