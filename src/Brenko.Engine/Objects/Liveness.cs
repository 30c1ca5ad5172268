using System.Diagnostics.CodeAnalysis;

namespace Brenko.Engine;

/// <summary>The one way to ask whether an object that is held in a variable is still there.</summary>
public static class Liveness
{
    /// <summary>The object itself, or null when it is missing or destroyed: <c>x.Alive()?.Foo</c> is always right.</summary>
    public static T? Alive<T>(this T? o) where T : class => EngineObject.IsLive(o) ? o : null;

    public static bool IsAlive([NotNullWhen(true)] this EngineObject? o) => o is { IsDestroyed: false };
}
