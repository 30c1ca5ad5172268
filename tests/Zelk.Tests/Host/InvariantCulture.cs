using System.Globalization;
using System.Runtime.CompilerServices;

namespace Zelk.Tests;

/// <summary>The program runs in the invariant culture on every machine, and so do its tests.</summary>
internal static class InvariantCulture
{
    [ModuleInitializer]
    internal static void Set() =>
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
