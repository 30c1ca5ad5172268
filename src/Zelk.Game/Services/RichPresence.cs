namespace Zelk.Services;

/// <summary>Would tell friends what is being played. There is no service here that could.</summary>
public static class RichPresence
{
    public static void Update()
    {
    }
}
