namespace Brenko.Utility;

/// <summary>One access object of a kind, shared by all.</summary>
public static class AccessInfo<T> where T : class, new()
{
    private static T? _info;

    public static T Info => _info ??= new T();
}
