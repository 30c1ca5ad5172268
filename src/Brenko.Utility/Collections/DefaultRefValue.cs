namespace Brenko.Utility;

/// <summary>
/// What accessors by reference hand out when there is no such element: it reads as the default value, and what is
/// written to it is lost at the next request for any missing element of that type. Main thread only.
/// </summary>
public static class DefaultRefValue<T>
{
    private static T _value = default!;

    public static ref T Value
    {
        get
        {
            _value = default!;
            return ref _value;
        }
    }
}
