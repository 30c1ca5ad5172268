namespace Zelk.Framework;

public interface IDataValueContainer
{
    /// <summary>Somebody gave this value another one than its default.</summary>
    bool HasSetValue(string key);

    void ResetValue(string key);
}
