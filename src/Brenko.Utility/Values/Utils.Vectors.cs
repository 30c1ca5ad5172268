using System.Numerics;

namespace Brenko.Utility;

public static partial class Utils
{
    // Equals of the vectors takes two components that are not a number for the same. Here they count as a change, so
    // that nothing is left standing on a broken value.

    public static bool UpdateValue(ref Vector2 setOnReference, Vector2 newValue)
    {
        if (setOnReference == newValue) return false;
        setOnReference = newValue;
        return true;
    }

    public static bool UpdateValue(ref Vector3 setOnReference, Vector3 newValue)
    {
        if (setOnReference == newValue) return false;
        setOnReference = newValue;
        return true;
    }

    public static bool UpdateValue(ref Vector4 setOnReference, Vector4 newValue)
    {
        if (setOnReference == newValue) return false;
        setOnReference = newValue;
        return true;
    }

    public static bool UpdateValue(ref Vector2? setOnReference, Vector2 newValue)
    {
        if (setOnReference == newValue) return false;
        setOnReference = newValue;
        return true;
    }

    public static bool UpdateValue(ref Vector3? setOnReference, Vector3 newValue)
    {
        if (setOnReference == newValue) return false;
        setOnReference = newValue;
        return true;
    }

    public static bool UpdateValue(ref Vector4? setOnReference, Vector4 newValue)
    {
        if (setOnReference == newValue) return false;
        setOnReference = newValue;
        return true;
    }
}
