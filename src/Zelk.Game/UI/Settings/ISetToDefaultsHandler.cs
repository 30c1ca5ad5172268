namespace Zelk.UI;

/// <summary>Knows the default of what the control beside it sets.</summary>
public interface ISetToDefaultsHandler
{
    void SetToDefaults();
}
